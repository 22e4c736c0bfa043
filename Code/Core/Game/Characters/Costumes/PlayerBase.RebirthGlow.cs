using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Reborn items shine. Their materials are changed for one drawing and put back after it.
public partial class CPlayerBase
{
    public const float OFFLINE_REBIRTH_STRONG_MUL = 2.3f;

    // A pulse rises for a second, holds until the first, falls until the second and rests until the third.
    private const float PulseHoldEnd = 3, PulseFallEnd = 5, PulsePeriod = 5.5f;

    // What the shining materials had before: emissive and ambient colour
    private readonly __ColorValue[] m_OfflineGlowPartsOrg = new __ColorValue[PART_POS_COUNT];
    private readonly __ColorValue[] m_OfflineGlowPartsAmb = new __ColorValue[PART_POS_COUNT];
    private readonly __ColorValue[] m_OfflineGlowPlugsOrg = new __ColorValue[PLUG_POS_COUNT];
    private readonly __ColorValue[] m_OfflineGlowPlugsAmb = new __ColorValue[PLUG_POS_COUNT];
    private readonly bool[] m_bOfflineGlowParts = new bool[PART_POS_COUNT], m_bOfflineGlowPlugs = new bool[PLUG_POS_COUNT];
    private readonly List<(__ColorValue Emissive, __ColorValue Ambient)>?[] m_GlowPlugChrOrg25 =
        new List<(__ColorValue, __ColorValue)>?[PLUG_POS_COUNT];

    public static float OfflineRebirthPulse() => (TimeGet() % PulsePeriod) switch
    {
        <= PulseHoldEnd and var time => MathF.Min(time, 1),
        var time => MathF.Max(0, (PulseFallEnd - time) / (PulseFallEnd - PulseHoldEnd)),
    };

    /// <summary>How bright an item is now, from 0 to 1; -1 when it is not reborn. The lower grades of each strength pulse.</summary>
    public static float OfflineRebirthLevel(__TABLE_ITEM_EXT? ext)
    {
        if (!IsReborn(ext))
            return -1;
        return COffline2622Window.ReverseGrade(ext) is < 5 or (>= 11 and <= 20) ? OfflineRebirthPulse() : 1;
    }

    public static bool OfflineRebirthStrong(__TABLE_ITEM_EXT? ext) => COffline2622Window.ReverseGrade(ext) > HighestGrade;

    public static void OfflineGlowMtl(ref __Material material, float level, bool strong)
    {
        if (!strong)
        {
            material.Emissive = new __ColorValue(level, level, level, material.Diffuse.a);
            return;
        }
        material.Emissive = new __ColorValue(2 * level, 2 * level, 2 * level, OFFLINE_REBIRTH_STRONG_MUL);
        material.Ambient = (material.Ambient * 2) with { a = material.Ambient.a };
    }

    /// <summary>Lights the reborn items or puts their colours back; true when one was lit.</summary>
    public bool OfflineRebirthGlow(bool set)
    {
        var lit = false;
        for (var slot = 0; slot < PART_POS_COUNT; slot++)
        {
            if ((set ? IsReborn(m_pItemPartExts[slot]) : m_bOfflineGlowParts[slot]) && Part(slot) is { } part)
            {
                Shine(ref part.m_Mtl, m_pItemPartExts[slot], set, ref m_OfflineGlowPartsOrg[slot], ref m_OfflineGlowPartsAmb[slot]);
                lit = m_bOfflineGlowParts[slot] = set;
            }
        }
        for (var slot = 0; slot < PLUG_POS_COUNT; slot++)
        {
            var ext = m_pItemPlugExts[slot];
            if ((set ? IsReborn(ext) : m_bOfflineGlowPlugs[slot]) && Plug(slot) is { } plug)
            {
                Shine(ref plug.m_Mtl, ext, set, ref m_OfflineGlowPlugsOrg[slot], ref m_OfflineGlowPlugsAmb[slot]);
                GlowPlugChr25(plug, slot, set, OfflineRebirthLevel(ext), OfflineRebirthStrong(ext));
                lit = m_bOfflineGlowPlugs[slot] = set;
            }
        }
        return lit;
    }

    /// <summary>The same for the parts of a weapon that is an animated model.</summary>
    public void GlowPlugChr25(CQ7CPlug plug, int slot, bool set, float level, bool strong)
    {
        if (plug.m_pChr25 is not { m_Parts: var parts })
            return;
        var saved = m_GlowPlugChrOrg25[slot] ??= [];
        if (!set)
        {
            for (var i = 0; i < Math.Min(saved.Count, parts.Count); i++)
                (parts[i].m_Mtl.Emissive, parts[i].m_Mtl.Ambient) = saved[i];
        }
        saved.Clear();
        if (!set)
            return;
        foreach (var part in parts)
        {
            saved.Add((part.m_Mtl.Emissive, part.m_Mtl.Ambient));
            OfflineGlowMtl(ref part.m_Mtl, level, strong);
        }
    }

    private static void Shine(ref __Material material, __TABLE_ITEM_EXT? ext, bool set, ref __ColorValue emissive, ref __ColorValue ambient)
    {
        if (!set)
        {
            (material.Emissive, material.Ambient) = (emissive, ambient);
            return;
        }
        (emissive, ambient) = (material.Emissive, material.Ambient);
        OfflineGlowMtl(ref material, OfflineRebirthLevel(ext), OfflineRebirthStrong(ext));
    }
}
