namespace Velquor.Core;

public sealed partial class CUIUpgradeSelect : CQ7UIBase;
