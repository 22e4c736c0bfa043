namespace Velquor.Core;

public sealed partial class CUIUnionWindow25 : CQ7UIBase;
