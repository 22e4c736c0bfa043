namespace Velquor.Core;

public sealed partial class CUICombine25 : CQ7UIBase;
