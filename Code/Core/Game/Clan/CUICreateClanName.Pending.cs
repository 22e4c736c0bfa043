namespace Velquor.Core;

public sealed partial class CUICreateClanName : CQ7UIBase;
