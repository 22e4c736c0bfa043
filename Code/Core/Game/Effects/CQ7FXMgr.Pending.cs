namespace Velquor.Core;

public sealed partial class CQ7FXMgr : CGameBase;
