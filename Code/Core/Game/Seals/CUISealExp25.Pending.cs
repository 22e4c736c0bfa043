namespace Velquor.Core;

public sealed partial class CUISealExp25 : CQ7UIBase;
