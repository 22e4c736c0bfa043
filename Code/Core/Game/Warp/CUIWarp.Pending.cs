namespace Velquor.Core;

public sealed partial class CUIWarp : CQ7UIBase;
