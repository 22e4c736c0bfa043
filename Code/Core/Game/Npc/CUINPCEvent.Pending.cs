namespace Velquor.Core;

public sealed partial class CUINPCEvent : CQ7UIBase;
