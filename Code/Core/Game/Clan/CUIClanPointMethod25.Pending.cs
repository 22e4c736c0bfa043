namespace Velquor.Core;

public sealed partial class CUIClanPointMethod25 : CQ7UIBase;
