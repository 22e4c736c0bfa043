namespace Velquor.Core;

public sealed partial class CUIClanLadder25 : CQ7UIBase;
