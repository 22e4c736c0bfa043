namespace Velquor.Core;

public sealed partial class CUIPremium25 : CQ7UIBase;
