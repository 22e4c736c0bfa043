namespace Velquor.Core;

public sealed partial class CUISiegeOpen25 : CQ7UIBase;
