using static System.FormattableString;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// What shows the clan of a character: the armband with its grade, and the cape with its paint and crest.
public partial class CPlayerBase
{
    private const int NoCape = -1;
    private const int NoCapeShown = int.MinValue;
    private const int CapeNumbers = 10_000;
    private const int ShortCape = 1;
    private const string CapeTableFile = @"Data\Cloak.tbl";

    // From these flags on a clan may show its crest, and has the best armband whatever its grade.
    private const int FlagWithCrest = 2;
    private const int FlagWithBestArmband = 3;
    private const int LastArmbandGrade = 5;
    private const int LastGlowingRank = 5;

    /// <summary>Flag and paint (0xAARRGGBB) of the clans that the server has told of.</summary>
    public static readonly Dictionary<int, int> s_OfflineClanFlag = [];

    public static readonly Dictionary<int, uint> s_OfflineClanPaint = [];

    private static Dictionary<uint, int>? s_CapeTypes25;

    public int m_iOfflineAllianceID;
    public int m_iOfflineKnightsFlag;

    /// <summary>The version of the clan's crest; 0 when it has none.</summary>
    public int m_iOfflineMarkVersion;

    /// <summary>The clan's cape, -1 for none. Its last four digits are pattern and colour.</summary>
    public int m_iOfflineCape = NoCape;

    public int m_iOfflineArmbandGrade, m_iOfflineArmbandRank;
    public string? m_szOfflineArmbandClan;

    // What the cape on the model was built from
    public int m_iOfflineCapeShown = NoCapeShown;
    public sbyte m_eOfflineCapeRace;
    public uint m_dwOfflineCapePaintShown;
    public string? m_szOfflineCapeSymbolShown;

    public static int OfflineClanFlagOf(int clan) => clan < 1 ? 0 : s_OfflineClanFlag.GetValueOrDefault(clan);

    /// <summary>Black is no paint.</summary>
    public static uint OfflinePaint(byte r, byte g, byte b) => (r | g | b) == 0 ? 0 : D3D9.D3DCOLOR_XRGB(r, g, b);

    /// <summary>The cut of a cape, 1 to 3.</summary>
    public static int OfflineCapeType(int cape)
    {
        s_CapeTypes25 ??= LoadCapeTypes();
        return cape >= 0 && s_CapeTypes25.TryGetValue((uint)(cape % CapeNumbers), out var type) && type is 2 or 3 ? type : ShortCape;
    }

    /// <summary>Takes the clan of the character, and shows its armband. A change of clan takes cape and crest away.</summary>
    public virtual void KnightsInfoSet(int iID, string szName, int iGrade, int iRank)
    {
        if (iID < 1 || iID != m_InfoBase.iKnightsID)
        {
            ForgetClanEmblems();
            OfflineCapeApply();
        }
        m_szOfflineArmbandClan = szName;
        m_iOfflineArmbandGrade = iGrade;
        m_iOfflineArmbandRank = iRank;
        m_InfoBase.iKnightsID = iID;

        var grade = m_iOfflineKnightsFlag >= FlagWithBestArmband ? 1 : iGrade;
        var file = grade is >= 1 and <= LastArmbandGrade ? Invariant($@"Item\ClanAddOn_{Race():000}_{grade}.q7cplug") : "";
        var glow = iRank is >= 1 and <= LastGlowingRank ? GlowFxFile25(FXID_CLAN_RANK_1) : "";
        PlugSet(PLUG_POS_KNIGHTS_GRADE, file, null, null)?.InitFX(glow, "", 0xFFFFFFFF);
    }

    /// <summary>Shows the armband again, after the flag or the model changed.</summary>
    public void OfflineArmbandApply()
    {
        if (m_InfoBase.iKnightsID > 0)
            KnightsInfoSet(m_InfoBase.iKnightsID, m_szOfflineArmbandClan ?? "", m_iOfflineArmbandGrade, m_iOfflineArmbandRank);
    }

    /// <summary>The texture of the crest on the cape, or "". A crest that is not here yet is asked for.</summary>
    public string OfflineCapeSymbolName()
    {
        var clan = m_InfoBase.iKnightsID;
        var hasCrest = clan > 0 && m_iOfflineKnightsFlag >= FlagWithCrest && m_iOfflineArmbandGrade is 1 or 2 && m_iOfflineMarkVersion > 0;
        if (!hasCrest || Main is not { } main)
            return "";
        if (main.m_OfflineMarkVersions.TryGetValue(clan, out var version) && version == m_iOfflineMarkVersion)
            return CGameProcMain.OfflineMarkTexName(clan);
        main.OfflineRequestMark(clan, m_iOfflineMarkVersion);
        return "";
    }

    /// <summary>Shows, keeps or removes the cape, as the data of the clan say.</summary>
    public void OfflineCapeApply()
    {
        if (m_Chr.PlugCount() <= PLUG_POS_BACK)
            return;
        if (m_iOfflineCape < 0 || m_InfoBase.iKnightsID <= 0 || m_iOfflineTransformSkill != 0 || IsNpcRace)
        {
            RemoveCape(m_Chr);
            m_iOfflineCapeShown = NoCapeShown;
            return;
        }
        var (paint, symbol) = (s_OfflineClanPaint.GetValueOrDefault(m_InfoBase.iKnightsID), OfflineCapeSymbolName());
        var wanted = (m_iOfflineCape, Race(), paint, symbol);
        if (HasCape(m_Chr) && wanted == (m_iOfflineCapeShown, m_eOfflineCapeRace, m_dwOfflineCapePaintShown, m_szOfflineCapeSymbolShown))
            return;
        if (OfflineCapeBuild(m_Chr, m_iOfflineCape, paint, symbol))
            (m_iOfflineCapeShown, m_eOfflineCapeRace, m_dwOfflineCapePaintShown, m_szOfflineCapeSymbolShown) = wanted;
    }

    /// <summary>Tries a cape on another model, with this character's crest; a negative number takes it off.</summary>
    public void OfflineCapePreview(CQ7Chr? model, int cape, uint paint) => OfflineCapePreview25(model, cape, paint);

    public void OfflineCapePreview25(CQ7Chr? model, int cape, uint paint)
    {
        if (cape >= 0)
            OfflineCapeBuild(model, cape, paint, OfflineCapeSymbolName());
        else
            RemoveCape(model);
    }

    /// <summary>Hangs a cape for this character's race on a model; false when the content has none.</summary>
    public bool OfflineCapeBuild(CQ7Chr? model, int cape, uint paint, string? symbol)
    {
        var name = Invariant($@"Item\Cloak_{(OfflineCapeType(cape) - ShortCape) * 100 + Race():000}");
        if (model?.PlugSet(PLUG_POS_BACK, name + ".q7cplug") is not { } plug)
            return false;
        if (plug.PMesh() == null)
            plug.PMeshSet(name.ToLowerInvariant() + ".q7mesh");
        if (plug.PMesh() == null)
        {
            RemoveCape(model);
            return false;
        }

        var (pattern, color) = Math.DivRem(cape % CapeNumbers, 100);
        plug.TexSet(Invariant($@"Item\Cloak_C_{color:00}.dxt"));
        plug.TexOverlapSet(Invariant($@"Item\Cloak_M_{Math.Max(pattern, 1):00}.dxt"));
        plug.m_iOfflineOverlapMode = pattern == 0 ? 2 : 1;
        plug.m_dwOfflinePaint = paint;
        var crest = string.IsNullOrEmpty(symbol) ? null : s_MngTex.Get(symbol);
        s_MngTex.Delete(ref plug.m_pOfflineSymbolTex);
        plug.m_pOfflineSymbolTex = crest;
        model.VisualPlugsChanged();
        return true;
    }

    /// <summary>The cape in one line, for the log.</summary>
    public string OfflineCapeText()
    {
        var plug = Plug(PLUG_POS_BACK);
        var paint = m_dwOfflineCapePaintShown == 0 ? "-" : $"{m_dwOfflineCapePaintShown:X8}";
        return Invariant($"cape={m_iOfflineCape} type={OfflineCapeType(m_iOfflineCape)} paint={paint} ")
            + $"plug={plug?.m_szFileName} tex={plug?.Tex()?.m_szFileName} pattern={plug?.TexOverlap()?.m_szFileName}";
    }

    private static Dictionary<uint, int> LoadCapeTypes()
    {
        var types = new Dictionary<uint, int>();
        var table = new CQ7TableBase<__TABLE_CLOAK25>();
        if (!CQ7TableBaseImpl.LoadFromFile(table, CapeTableFile))
            CLogWriter.Write($"CPlayerBase::OfflineCapeType - {CapeTableFile} missing: every cape is short");
        foreach (var (id, row) in table)
            types[id % CapeNumbers] = row.byType;
        return types;
    }

    private static bool HasCape(CQ7Chr? model) => model?.Plug(PLUG_POS_BACK)?.m_szFileName.Length > 0;

    private static void RemoveCape(CQ7Chr? model)
    {
        if (HasCape(model))
            model!.PlugSet(PLUG_POS_BACK, "");
    }

    private void ForgetClanEmblems()
    {
        m_iOfflineAllianceID = m_iOfflineKnightsFlag = m_iOfflineMarkVersion = 0;
        m_iOfflineCape = NoCape;
    }

    private void ResetClan()
    {
        ForgetClanEmblems();
        m_szOfflineArmbandClan = null;
        m_iOfflineArmbandGrade = 0;
        m_iOfflineArmbandRank = 0;
        m_iOfflineCapeShown = NoCapeShown;
    }
}
