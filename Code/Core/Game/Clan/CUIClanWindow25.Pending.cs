namespace Velquor.Core;

public sealed partial class CUIClanWindow25 : CQ7UIBase;
