/*
 * Reads the server's siege answers and turns them into window contents, stored tariffs or
 * messages. Take is the entry: it reads operation and type, offers the packet to CastleOwner
 * first, and passes what is left to the method for that answer. These methods read the fields in
 * the order they were sent, so even a value nobody uses must be read to reach the next. Windows
 * and tariffs belong to the CGameProcMain instance, which must exist by then.
 */
using System.Globalization;
using static System.FormattableString;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>What the server answers about sieges and the castle.</summary>
internal static class SiegeAnswers
{
    private const int FirstDay = 1, LastDay = 7;
    /// <summary>
    /// DayText is a base to which the day is added: day 1 reads text 10201 and day 7 reads 10207.
    /// </summary>
    private const uint SuddenSiegeText = 10102, DayText = 10200, TaxRefusedText = 10230;

    private static readonly string[] s_clanColumns = ["list_knights", "list_nation", "list_number"];
    private static readonly string[] s_scheduleColumns = ["list_warfare", "list_day", "list_time"];

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>Fills lists that are the columns of a table, each with its cell of every row.</summary>
    public static void FillLists(CUIOfflineMenu? menu, IReadOnlyList<string[]> rows, params ReadOnlySpan<string> columns)
    {
        var lists = new List<CQ7UIList>();
        for (var column = 0; column < columns.Length; column++)
        {
            // A layout may lack a column. If the second of three is missing, the third list still
            // gets the third cell, because the cell follows the column's number and not the count
            // of lists found.
            if (OfflineUI.Child<CQ7UIList>(menu, columns[column]) is not { } list)
                continue;
            // A lambda captures the loop's single variable, and Select runs late, so without this
            // copy a late read could use a column number that has moved on.
            var place = column;
            // A row with too few cells gives "", which keeps the lists equally long.
            list.Fill(rows.Select(row => row.ElementAtOrDefault(place) ?? ""));
            lists.Add(list);
        }
        CQ7UIList.Join(lists);
    }

    /// <summary>A day of the week, from 1 on; "" for any other number.</summary>
    public static string DayName(int day) => day is >= FirstDay and <= LastDay ? OfflineUI.Text(DayText + (uint)day) : "";

    public static string NationName(int nation) => nation switch
    {
        GameDef.NATION_DORVASK => "Dorvask",
        GameDef.NATION_VANTIEL => "Vantiel",
        _ => "",
    };

    [GameMessage(Packets.WIZ_SIEGE)]
    public static void Take(Packet pkt)
    {
        // Tuple elements are evaluated from left to right, so the first byte is the operation and
        // the second the type.
        var (operation, type) = (pkt.read_byte(), pkt.read_byte());
        if (CastleOwner.Take(operation, type, pkt))
            return;
        // Exact pairs stand before the wildcards: the applicants come as a list, while any other
        // application answer is read as one result byte. A pair without a case is ignored.
        switch (operation, type)
        {
            case (SiegeCode.Information, SiegeCode.Menu): OfflineOpen(Main.m_pUIOfflineSiegeNpc); break;
            case (SiegeCode.Information, SiegeCode.Schedule): ShowSchedule(pkt); break;
            case (SiegeCode.Information, SiegeCode.Terms): ShowTerms(pkt); break;
            case (SiegeCode.Information, SiegeCode.Owner): ShowOwner(pkt); break;
            case (SiegeCode.Application, SiegeCode.Applicants): ShowApplicants(pkt); break;
            case (SiegeCode.Application, _): TakeApplicationResult(pkt.read_byte()); break;
            case (SiegeCode.Taxes, SiegeCode.Administration): OpenCastle(pkt); break;
            case (SiegeCode.Taxes, SiegeCode.Collected): ShowCollected(pkt); break;
            case (SiegeCode.Taxes, _): TakeTaxResult(type, pkt); break;
        }
    }

    private static string Decimal(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static void ShowSchedule(Packet pkt)
    {
        pkt.read_short();
        var kind = pkt.read_short();
        var day = pkt.read_byte();
        var hour = pkt.read_byte();
        var minute = pkt.read_byte();
        string[] next = [OfflineUI.Text(kind == 2 ? SuddenSiegeText : SiegeMenus.SiegeText), DayName(day), Invariant($"{hour:00}:{minute:00}")];
        // Day 0 empties the table. Otherwise it gets one row, where hour 9 and minute 5 read
        // 09:05.
        FillLists(Main.m_pUIOfflineSiegeSchedule, day == 0 ? [] : [next], s_scheduleColumns);
    }

    private static void ShowTerms(Packet pkt)
    {
        // These reads only move past fields the window does not show; leaving one out would shift
        // the day and time that follow.
        pkt.read_short();
        pkt.read_byte();
        pkt.readString(pkt.read_byte());
        pkt.read_byte();
        pkt.read_short();
        var day = DayName(pkt.read_byte());
        var hour = pkt.read_byte();
        var minute = pkt.read_byte();
        SetMenuText(Main.m_pUIOfflineSiegePetition, "text_date", OfflineUI.Text(10216, day, hour, minute, day, 24, 0));
        SetMenuText(Main.m_pUIOfflineSiegePetition, "text_challengercount", OfflineUI.Text(10215));
        // The text contains the fee as plain digits, so 1000000 is looked up in it and replaced by
        // the form Sayi gives. A text without those digits stays as it is.
        var (price, grouped) = (OfflineUI.Text(10217, SiegeMenus.ApplicationFee), CMobilRef25.Sayi(SiegeMenus.ApplicationFee));
        SetMenuText(Main.m_pUIOfflineSiegePetition, "text_money",
            price.Replace(Decimal(SiegeMenus.ApplicationFee), grouped, StringComparison.Ordinal));
    }

    private static void ShowOwner(Packet pkt)
    {
        pkt.read_short();
        pkt.read_byte();
        var name = pkt.readString(pkt.read_byte());
        var nation = pkt.read_byte();
        var number = pkt.read_short();
        // An empty name is ignored there, while the table below still gets its row.
        CastleOwner.TakeName(name);
        FillLists(Main.m_pUIOfflineSiegeUnion, [[name, NationName(nation), Decimal(number)]], s_clanColumns);
    }

    private static void ShowApplicants(Packet pkt)
    {
        var rows = new List<string[]>();
        // Stops at the announced count or at the packet's end, whichever comes first.
        for (int left = pkt.read_byte(); left > 0 && pkt.rpos < pkt.size; left--)
        {
            pkt.read_short();
            // The elements are evaluated in the order written, which must match the packet: name,
            // nation, number.
            rows.Add([pkt.readString(pkt.read_byte()), NationName(pkt.read_byte()), Decimal(pkt.read_short())]);
        }
        FillLists(Main.m_pUIOfflineSiegePetition, rows, s_clanColumns);
        // Counts the rows really read, which may be fewer than announced.
        SetMenuText(Main.m_pUIOfflineSiegePetition, "text_applicationcount", OfflineUI.Text(10214, rows.Count));
    }

    private static void TakeApplicationResult(byte result)
    {
        // Success prints nothing; asking for the applicants again brings the list and its count up
        // to date.
        if (result == SiegeCode.Done)
            SiegeMenus.Ask(SiegeCode.Application, SiegeCode.Applicants);
        else
            Main.MsgOutput(result switch
            {
                2 => OfflineUI.Text(10210),
                3 or 7 or 8 => OfflineUI.Text(SiegeMenus.NoSiegeNowText),
                4 => OfflineUI.Text(10212),
                5 => OfflineUI.Text(10213),
                6 => OfflineUI.Text(10217, SiegeMenus.ApplicationFee),
                _ => OfflineUI.Text(0),
            }, LineColor.Loss);
    }

    // One value is the tax of all; more are the dungeon's, Pellisar's and Mirvane's.
    private static void OpenCastle(Packet pkt)
    {
        // Takes as many whole values as the packet holds: 12 bytes give three amounts.
        var taxes = new List<string>();
        while (pkt.BytesLeft >= sizeof(int))
            taxes.Add(COffline2622Window.Num(pkt.read_int()));
        OfflineOpen(Main.m_pUIOfflineSiegeAdmin);
        var text = taxes switch
        {
            [] => "",
            [var dungeon, var pellisar, var mirvane, ..] => fmt.format(Q7Lang.L("Dungeon {0} / Pellisar {1} / Mirvane {2} Crell",
                "Zindan {0} / Pellisar {1} / Mirvane {2} Crell"), dungeon, pellisar, mirvane),
            [var all, ..] => fmt.format(Q7Lang.L("Collected tax: {0} Crell", "Toplanan vergi: {0} Crell"), all),
        };
        var castle = Main.m_pUIOfflineSiegeAdmin;
        // The line may have either id, depending on the layout. Without both, the text is printed
        // as a message, unless it is empty.
        if ((OfflineUI.Child<CQ7UIString>(castle, "text_tax") ?? OfflineUI.Child<CQ7UIString>(castle, "text_money")) is { } line)
            line.SetString(text);
        else if (text.Length > 0)
            Main.MsgOutput(text, LineColor.Yellow);
    }

    private static void ShowCollected(Packet pkt)
    {
        // Pellisar's rate is read before Mirvane's, and both are kept as starting values for the
        // rate editor.
        pkt.read_short();
        (Main.m_iOfflinePellisarTariff, Main.m_iOfflineMirvaneTariff) = (pkt.read_short(), pkt.read_short());
        SetMenuText(Main.m_pUIOfflineSiegeCollect, "text_tax", OfflineUI.Text(10228, pkt.read_int()));
    }

    private static void TakeTaxResult(byte type, Packet pkt)
    {
        var result = pkt.read_short();
        if (result != SiegeCode.Done)
        {
            // A refused levy has one text for -2 and another for other results; a refused tax or
            // fee has a single text.
            Main.MsgOutput(OfflineUI.Text(type != SiegeCode.Levy ? TaxRefusedText : result == -2 ? 10229u : 10235u), LineColor.Loss);
            return;
        }
        // A levy and the fee come as 32-bit amounts, a tax rate as 16 bits; reading the wrong
        // width would give a wrong number.
        var value = type is SiegeCode.Levy or SiegeCode.DungeonFee ? pkt.read_int() : pkt.read_short();
        uint text;
        // Tariffs are stored only here, after success, so a refused change leaves the former value
        // in place. A levy stores nothing, and an unknown type ends without a message.
        switch (type)
        {
            case SiegeCode.Levy: text = 10231; break;
            case SiegeCode.PellisarTax: (Main.m_iOfflinePellisarTariff, text) = (value, 10232); break;
            case SiegeCode.MirvaneTax: (Main.m_iOfflineMirvaneTariff, text) = (value, 10233); break;
            case SiegeCode.DungeonFee: (Main.m_iOfflineDungeonFee, text) = (value, 10234); break;
            default: return;
        }
        Main.MsgOutput(OfflineUI.Text(text, value), LineColor.Yellow);
    }
}
