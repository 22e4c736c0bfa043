/*
 * Fills a window with the values and worn items of another player. Show takes an Info, has Fill
 * write the texts and ShowItems build the icons, then opens the window; Refused only prints why
 * there is nothing to show. Two flags in Info decide which values are written and which become a
 * dash. The icon records stay in m_Icons, where the tooltip lookup finds them, until the next Fill
 * replaces them.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>Shows what the server tells of another player: his values, and what he wears.</summary>
public sealed class COffline2622UserInfo : COffline2622Window
{
    private const int MoveBar = 100;
    private const string Unknown = "-", CombatNotice = "These stats include the items and buffs in use.";

    /// <summary>
    /// Each id is completed to "Title_" plus id for the caption; the values go to controls named
    /// "Text_" plus id.
    /// </summary>
    private static readonly (string Id, string Text)[] s_captions =
    [
        ("Level", "Level"), ("AP", "Attack Power"), ("AC", "Defense"), ("Strength", "Strength"), ("Stamina", "Health"), ("Dexterity", "Dexterity"),
        ("Intelligence", "Intelligence"), ("MagicAttack", "Magic Power"), ("Regist", "Resistance"), ("RegistFire", "Flame"),
        ("RegistIce", "Glacier"),
        ("RegistLightR", "Lightning"), ("RegistMagic", "Magic"), ("RegistCurse", "Curse"), ("RegistPoison", "Poison"), ("Buff", "Buff list"),
    ];

    public static COffline2622UserInfo? s_pInstance;

    /// <summary>
    /// Records of the icons on display, owned by this window; ShowItems releases them before making
    /// new ones.
    /// </summary>
    public readonly List<__IconItemSkill> m_Icons = [];

    /// <summary>Null when there is no layout.</summary>
    public static COffline2622UserInfo? Instance => s_pInstance = Made(s_pInstance, @"ui\re_targetinfo.uif", MoveBar);

    public static void Show(Info? info)
    {
        // Without data or without a layout nothing opens.
        if (info == null || Instance is not { } window)
            return;
        window.Fill(info);
        window.Open();
    }

    public static void Refused(string why) => SystemMsg(why);

    /// <summary>
    /// Gives "-" when the stats are unknown, "90" for 90 without a bonus, and "90(+15)" for 90 with
    /// a bonus of 15.
    /// </summary>
    public static string Stat(bool detailed, int value, int bonus) => !detailed ? Unknown : bonus == 0 ? Figure(value) : $"{value}(+{bonus})";

    public void Fill(Info info)
    {
        WriteCaptions();
        Text("Text_Id", info.Name);
        // Clamped before the cast, which would wrap: 300 would become class 44, but is held at
        // 255. A class without a text leaves the field empty.
        Text("Text_Class", CGameBase.GetTextByClass((byte)Math.Clamp(info.Class, 0, byte.MaxValue), out var job) ? job : "");
        // Exactly one of the two emblems shows; any nation other than NATION_DORVASK gets the
        // second.
        Show("nation_dv", info.Nation == GameDef.NATION_DORVASK);
        Show("nation_vt", info.Nation != GameDef.NATION_DORVASK);
        // Level 83 with 5 rebirths reads "83 / 5"; without rebirths only the level stands.
        Text("Text_Level", info.Rebirth > 0 ? $"{info.Level} / {info.Rebirth}" : Figure(info.Level));
        Text("Text_Strength", Stat(info.Detailed, info.Str, info.StrBonus));
        Text("Text_Stamina", Stat(info.Detailed, info.Sta, info.StaBonus));
        Text("Text_Dexterity", Stat(info.Detailed, info.Dex, info.DexBonus));
        Text("Text_Intelligence", Stat(info.Detailed, info.Int, info.IntBonus));
        Text("Text_MagicAttack", Stat(info.Detailed, info.Mag, info.MagBonus));
        // Combat values need both flags right. An inspection sets NoCombat25, so it shows the five
        // stats but dashes here.
        WriteCombatValues(info, areKnown: info is { Detailed: true, NoCombat25: false });
        ShowItems(info);
    }

    public override __IconItemSkill? OfflineTooltipItem(CQ7UIIcon icon)
    {
        // Compares by control, so an icon that ShowItems did not make gives null.
        foreach (var record in m_Icons)
        {
            if (record.pUIIcon == icon)
                return record;
        }
        return null;
    }

    private static string Figure(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Loyalty starts at -1, which is written as 0. The clan part is left out when the name is
    /// empty.
    /// </summary>
    private static string Standing(Info info) =>
        $"{Q7Lang.Ui("National Points")}: {Num(Math.Max(0, info.Loyalty))} ({Q7Lang.Ui("monthly")} {Num(info.MonthlyLoyalty)})"
        + (info.ClanName.Length > 0 ? $"   {Q7Lang.Ui("Clan")}: {info.ClanName}" : "");

    private void WriteCaptions()
    {
        foreach (var (id, text) in s_captions)
            Text("Title_" + id, Q7Lang.Ui(text));
        foreach (var pool in (ReadOnlySpan<string>)["HP", "MP", "SP"])
            Text("Title_" + pool, pool);
    }

    private void WriteCombatValues(Info info, bool areKnown)
    {
        // Info holds only the maximum, so it stands on both sides of the slash.
        Text("Text_HP", areKnown ? $"{info.MaxHp}/{info.MaxHp}" : Unknown);
        Text("Text_MP", areKnown ? $"{info.MaxMp}/{info.MaxMp}" : Unknown);
        Text("Text_SP", Unknown);
        (string Id, int Value)[] values =
        [
            ("AP", info.Attack), ("AC", info.Defence), ("RegistFire", info.FireR), ("RegistIce", info.IceR), ("RegistLightR", info.LightR),
            ("RegistMagic", info.MagicR), ("RegistCurse", info.CurseR), ("RegistPoison", info.PoisonR),
        ];
        foreach (var (id, value) in values)
            Text("Text_" + id, areKnown ? Figure(value) : Unknown);
        // One line serves two purposes: the notice on combat values, or points and clan when those
        // values are unknown.
        Text("Text_Notice", areKnown ? Q7Lang.Ui(CombatNotice) : Standing(info));
    }

    private void ShowItems(Info info)
    {
        // Release comes before Clear, for afterwards the window has no record left through which
        // to remove the old icons.
        m_Icons.ForEach(record => record.ReleaseIcon());
        m_Icons.Clear();
        foreach (var (slot, item) in info.Worn.Where(worn => worn.Item != 0))
        {
            // Worn slots use their own number as the cell's id, while costumes count from 0 again:
            // with CospreStart 42, slot 44 is cell "2" of Layered. A slot between the two ranges
            // has no cell and is skipped.
            var cell = slot < GameDef.ITEM_SLOT_COUNT ? Find("Equip")?.GetChildByID(Figure(slot))
                : slot >= info.CospreStart ? Find("Layered")?.GetChildByID(Figure(slot - info.CospreStart)) : null;
            if (cell == null || ItemIcon(item, 1, this, cell.m_rcRegion) is not { } record)
                continue;
            // Worn carries only slot and item number, so the wear is marked as unknown.
            record.iDurability = __IconItemSkill.UnknownWear;
            m_Icons.Add(record);
        }
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => WindowSetUp.Drop(ref s_pInstance);

    /// <summary>What is known of a player.</summary>
    public sealed class Info
    {
        public string Name = "", ClanName = "";
        public int Class, Race, Level, Rebirth, Nation, MaxHp, MaxMp;

        /// <summary>The national points of all time, and of this month.</summary>
        public int Loyalty = -1, MonthlyLoyalty;

        /// <summary>
        /// A bonus left at 0 is not written, as after an inspection, which reads only the base
        /// values.
        /// </summary>
        public int Str, StrBonus, Sta, StaBonus, Dex, DexBonus, Int, IntBonus, Mag, MagBonus;
        public int Attack, Defence, FireR, IceR, LightR, MagicR, CurseR, PoisonR;

        /// <summary>The five stats are known.</summary>
        public bool Detailed;

        /// <summary>Health, mana, attack, defence and resistances are not known.</summary>
        public bool NoCombat25;

        /// <summary>
        /// Item 0 means an empty slot and gets no icon.
        /// </summary>
        public readonly List<(int Slot, uint Item)> Worn = [];

        /// <summary>The slot of the first costume.</summary>
        public int CospreStart;
    }
}
