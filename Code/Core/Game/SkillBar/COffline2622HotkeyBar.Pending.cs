namespace Velquor.Core;

public sealed partial class COffline2622HotkeyBar : CQ7UIBase;
