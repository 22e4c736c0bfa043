namespace Velquor.Core;

public sealed partial class COffline2622GenieBar : CQ7UIBase;
