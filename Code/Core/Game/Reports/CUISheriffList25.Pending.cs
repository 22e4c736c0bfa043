namespace Velquor.Core;

public sealed partial class CUISheriffList25 : CQ7UIBase;
