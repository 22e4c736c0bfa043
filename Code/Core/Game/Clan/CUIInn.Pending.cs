namespace Velquor.Core;

public sealed partial class CUIInn : CQ7UIBase;
