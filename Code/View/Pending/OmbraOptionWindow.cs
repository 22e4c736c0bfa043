namespace Velquor.View;

// The option file: signatures only.

public static class OmbraOptionWindow
{
    public static int UIScalePercent = 100;

    public static string IniPath => Path.Combine(Files.Data, "Option.ini");
}
