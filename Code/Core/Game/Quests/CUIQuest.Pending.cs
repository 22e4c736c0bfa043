namespace Velquor.Core;

public sealed partial class CUIQuest : CQ7UIBase;
