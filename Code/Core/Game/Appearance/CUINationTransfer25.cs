using System.Globalization;

namespace Velquor.Core;

/// <summary>Takes an account to the other nation: for one character after the other the player chooses its new looks.</summary>
public sealed class CUINationTransfer25 : LookChooser
{
    private const int ToDorvask = 1;

    public List<Chr> m_Chrs = [];

    /// <summary>The one that is shown.</summary>
    public int m_iCur;

    protected override bool HasChoice => m_Chrs.Count > 0;

    /// <summary>A character of the account.</summary>
    public sealed class Chr
    {
        /// <summary>The server's number for it.</summary>
        public int num;

        /// <summary>The nation that it goes to.</summary>
        public int nation;
        public int cls;

        /// <summary>From 1 to 4.</summary>
        public int face;

        /// <summary>The chosen one of <see cref="races"/>.</summary>
        public int sel;

        /// <summary>The style, counted from 0, in the low byte and the colour above.</summary>
        public uint hair;
        public string name = "";
        public List<int> races = [];
    }

    /// <summary>The races that a character may take in the other nation, the suggested one first.</summary>
    public static List<int> NewRaces(int oldNation, int oldRace, int oldClass, int suggested)
    {
        List<int> races = (oldNation, oldNation == ToDorvask ? oldRace : oldClass % 100) switch
        {
            (ToDorvask, 1) => [11, 12, 13],
            (ToDorvask, 2 or 3 or 4) => [12, 13],
            (ToDorvask, 6) => [14],
            (ToDorvask, _) => [],
            (_, 1 or 5 or 6) => [1],
            (_, 2 or 7 or 8) => [2],
            (_, 3 or 9 or 10) => [3, 4],
            (_, 4 or 11 or 12) => [4, 2],
            (_, 13 or 14 or 15) => [6],
            _ => [],
        };
        if (races.Count == 0 || races.Remove(suggested))
            races.Insert(0, suggested);
        return races;
    }

    public void Open25(List<Chr> characters)
    {
        (m_Chrs, m_iCur) = (characters, 0);
        Set("text_title", Q7Lang.L("Nation Transfer Item", "Ulus Değişimi Eşyası")); // the layout is that of the gender change
        Open(
            Q7Lang.L("1. All characters on this account move to the other nation.", "1. Hesaptaki tüm karakterler diğer ulusa geçer."),
            Q7Lang.L(
                "2. A Nation Transfer item is consumed; you will be disconnected and must log in again.",
                "2. Bir Ulus Değişimi eşyası harcanır; bağlantı kesilir, yeniden giriş yapılır."));
    }

    public override void Show()
    {
        if (m_Chrs.ElementAtOrDefault(m_iCur) is not { } shown)
            return;
        var (from, to) = shown.nation == ToDorvask ? (LookTexts.Vantiel, LookTexts.Dorvask) : (LookTexts.Dorvask, LookTexts.Vantiel);
        Set("str_ID", string.Create(CultureInfo.InvariantCulture, $"{shown.name} ({m_iCur + 1}/{m_Chrs.Count})"));
        Set("str_cur_race", from);
        Set("str_cur_class", "> " + to);
        for (var i = 0; i < 2; i++)
        {
            Set($"str_change{i}_race", i < shown.races.Count ? CUIChangeRace25.RaceName(shown.races[i]) : "");
            Set($"str_change{i}_class", "");
        }
        Set("str_race", CUIChangeRace25.RaceName(shown.races[shown.sel]));
        Set("str_face", LookTexts.Face(shown.face));
        Set("str_hair", LookTexts.Hair((byte)shown.hair + 1));
    }

    protected override void Step(Look look, int by)
    {
        var shown = m_Chrs[m_iCur];
        if (look == Look.Race)
            shown.sel = LookTexts.Step(shown.sel, by, shown.races.Count);
        else if (look == Look.Face)
            shown.face = LookTexts.Step(shown.face - 1, by, CUIHair25.MAX_FACE) + 1;
        else
            shown.hair = shown.hair & ~0xFFu | (uint)LookTexts.Step((byte)shown.hair, by, CUIHair25.MAX_HAIR);
    }

    // The last character's looks are followed by the request for all, once the player has agreed to it.
    protected override void Confirm()
    {
        if (m_iCur + 1 < m_Chrs.Count)
        {
            m_iCur++;
            TakeNewMeaning();
            Show();
            return;
        }
        COffline2622Prompt.Choose(
            Q7Lang.L("Nation Transfer Item", "Ulus Değişimi Eşyası"),
            Q7Lang.L("Move all characters of this account to the other nation? You will have to log in again.",
                "Bu hesaptaki tüm karakterler diğer ulusa geçsin mi? Yeniden giriş yapman gerekecek."),
            Transfer, null);
    }

    private void Transfer()
    {
        if (!m_bVisible)
            return;
        CGameProcedure.s_pProcMain?.MsgSend_NationTransfer25(m_Chrs);
        SetVisible(false);
    }
}
