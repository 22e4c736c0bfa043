namespace Velquor.Core;

public sealed partial class CUIClassChange : CQ7UIBase;
