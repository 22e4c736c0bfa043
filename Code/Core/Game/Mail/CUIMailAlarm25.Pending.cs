namespace Velquor.Core;

public sealed partial class CUIMailAlarm25 : CQ7UIBase;
