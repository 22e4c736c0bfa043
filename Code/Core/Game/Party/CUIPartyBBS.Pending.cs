namespace Velquor.Core;

public sealed partial class CUIPartyBBS : CQ7UIBase;
