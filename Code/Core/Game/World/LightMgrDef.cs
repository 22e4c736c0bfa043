namespace Velquor.Core;

/// <summary>The device's light slots: three for the sky's lights, five for the lamps of the zone.</summary>
public static class LightMgrDef
{
    /// <summary>How far from the eye, along x and along z, a lamp is on.</summary>
    public const float LIGHT_VALIDRANGE = 100;

    public const byte LGT_DEFAULT0 = 0, LGT_DEFAULT1 = 1, LGT_DEFAULT2 = 2;
    public const byte LGT_ADDITIONAL0 = 3, LGT_ADDITIONAL1 = 4, LGT_ADDITIONAL2 = 5, LGT_ADDITIONAL3 = 6, LGT_ADDITIONAL4 = 7;
    public const byte LGT_MAX = 8;
}
