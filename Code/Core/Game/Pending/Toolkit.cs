namespace Velquor.Core;

// Helpers of the window toolkit: signatures only.

public enum UiSet
{
    PC,
    Mobil,
}

public static class UiSets
{
    public static UiSet Current => UiSet.PC;
}

public static class UiYaziStandardi
{
    public static float Carpan = 1;

    public static void CarpanAyarla(float multiplier) => Carpan = multiplier;
}
