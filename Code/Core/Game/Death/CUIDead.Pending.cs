namespace Velquor.Core;

public sealed partial class CUIDead : CQ7UIBase;
