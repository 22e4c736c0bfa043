namespace Velquor.Core;

public static partial class COffline2622InfoColumn;
