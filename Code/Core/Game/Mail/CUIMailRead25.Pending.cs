namespace Velquor.Core;

public sealed partial class CUIMailRead25 : CQ7UIBase;
