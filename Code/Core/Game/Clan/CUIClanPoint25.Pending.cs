namespace Velquor.Core;

public sealed partial class CUIClanPoint25 : CQ7UIBase;
