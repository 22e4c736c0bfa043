namespace Velquor.Core;

public sealed partial class CUIChat2 : CQ7UIBase;
