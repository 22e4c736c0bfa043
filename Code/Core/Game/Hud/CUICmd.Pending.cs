namespace Velquor.Core;

public sealed partial class CUICmd : CQ7UIBase;
