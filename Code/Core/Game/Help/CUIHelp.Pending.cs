namespace Velquor.Core;

public sealed partial class CUIHelp : CQ7UIBase;
