namespace Velquor.Core;

public sealed partial class CUIQuestContent : CQ7UIBase;
