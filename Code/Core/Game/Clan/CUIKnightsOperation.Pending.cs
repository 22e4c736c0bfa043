namespace Velquor.Core;

public sealed partial class CUIKnightsOperation : CQ7UIBase;
