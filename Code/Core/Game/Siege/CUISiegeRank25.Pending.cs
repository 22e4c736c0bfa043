namespace Velquor.Core;

public sealed partial class CUISiegeRank25 : CQ7UIBase;
