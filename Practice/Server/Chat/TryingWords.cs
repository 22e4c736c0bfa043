using System.Globalization;

namespace Velquor.Practice.Server;

/// <summary>Chat lines that begin with "+" and let a player try what would otherwise take time or luck.</summary>
internal sealed partial class TryingWords
{
    private const int LargestGift = 9999, LongestLoan = 9999;

    private readonly GameWorld _world;
    private readonly Residents _residents;
    private readonly Word[] _words;

    public TryingWords(GameWorld world, Residents residents)
    {
        (_world, _residents) = (world, residents);
        _words =
        [
            new("+help", "", Help),
            new("+language", $"{Wording.English} | {Wording.Turkish} | game (what the realm says: one language, or that of your game)"
                + $" / {Wording.English} | {Wording.Turkish} | game (diyarın dili: biri, ya da oyununun dili)", ChooseLanguage),
            new("+goto", "X Z (within this zone) / X Z (bu bölgede)", GoTo),
            new("+zone", string.Join(" | ", world.Zones.Select(zone => zone.Number)), ChangeZone),
            new("+give", $"[NAME] ITEM [COUNT] ({Bags.Money} is money) / [AD] EŞYA [ADET] ({Bags.Money} paradır)", GiveTo),
            new("+letter", "ITEM [COUNT] (a letter brings it) / EŞYA [ADET] (bir mektup getirir)", SendGift),
            new("+deliver", "ITEM [COUNT] (into the system inventory) / EŞYA [ADET] (sistem envanterine)", Deliver),
            new("+lend", $"ITEM HOURS (1-{LongestLoan}) / EŞYA SAAT (1-{LongestLoan})", Lend),
            new("+wear", "PERCENT (0-100: how whole your gear is) / YÜZDE (0-100: giydiklerinin sağlamlığı)", SetWear),
            new("+bind", $"SLOT (1-{Bags.Slots} of the bag) / YUVA (çantada 1-{Bags.Slots})", Bind),
            new("+level", $"1-{Growth.HighestLevel}", SetLevel),
            new("+notices", "(the notices of the realm) / (diyarın duyuruları)", ShowNotices),
            new("+exp", "AMOUNT / MİKTAR", Earn),
            new("+banner", "0-1", SetBanner),
            new("+war", "(a war is announced) / (bir savaş duyurulur)", AnnounceWar),
            new("+flash", "PERCENT (0 ends it) / YÜZDE (0 bitirir)", ShowFlash),
            new("+premium", "KIND (1-13) HOURS / TÜR (1-13) SAAT", GivePremium),
            new("+cash", "TC [TL] (for the power-up store) / TC [TL] (güç mağazası için)", GiveCash),
            new("+sale", "PERCENT (what the store's prices are of the usual ones) / YÜZDE (mağaza fiyatlarının olağana oranı)", SetSale),
            new("+page", "(the server names a web page) / (sunucu bir web sayfası gösterir)", ShowPage),
            new("+santa", "1-2 (without and with sound) / 1-2 (sessiz ve sesli)", SendSanta),
            new("+time", "HOUR [MINUTE] / SAAT [DAKİKA]", SetTime),
            new("+weather", "1-3 [PERCENT] (fine, rain, snow) / 1-3 [YÜZDE] (açık, yağmur, kar)", SetWeather),
            new("+invite", "(a resident invites you to a party) / (bir sakin seni partiye çağırır)", Does(residents.Company.Invite)),
            new("+clan", $"[FLAG] [GRADE] (founds one; 1-{Clan.HighestFlag}, accredited from {Clan.FirstAccreditedFlag} on; {Clan.LowestGrade}-1)"
                + $" / [BAYRAK] [DERECE] (klan kurar; 1-{Clan.HighestFlag}, {Clan.FirstAccreditedFlag} ve üstü onaylı; {Clan.LowestGrade}-1)", LeadClan),
            new("+command", "0-1 (of a war) / 0-1 (savaş komutanlığı)", SetCommander),
            new("+honour", "POINTS / PUAN", GiveHonour),
            new("+duel", "(a resident challenges you) / (bir sakin sana meydan okur)", BeChallenged),
            new("+kills", $"0-{BattleNews.LongestStreak} (your streak) / 0-{BattleNews.LongestStreak} (art arda öldürdüklerin)", PlayKills),
            new("+assists", $"COUNT GRADE (0-{BattleNews.HighestGrade}) / ADET DERECE (0-{BattleNews.HighestGrade})", PlayAssists),
            new("+election", "(your nation's next step: nominations, the vote, the count) / (ulusunun sıradaki adımı: adaylık, oylama, sayım)", HoldElection),
            new("+siege", $"[MINUTES] (0-{LongestSiege}; 0 ends it) / [DAKİKA] (0-{LongestSiege}; 0 bitirir)", LaySiege),
            new("+vanguard", "(you are asked to be one) / (öncü olman istenir)", OfferVanguard),
            new("+wanted", "(the enemy's residents become vanguards) / (düşmanın sakinleri öncü olur)", WantEnemies),
            new("+draw", "(the lottery is drawn) / (çekiliş yapılır)", Does(_ => world.Lottery.Draw())),
            new("+trade", "(a resident nearby asks you to trade) / (yakındaki bir sakin takas ister)", Does(residents.Company.AskToTrade)),
            new("+customer", "(somebody deals at your stall) / (biri tezgâhından alışveriş eder)", Does(residents.Market.SendCustomer)),
            new("+answer", "NUMBER TEXT (as the staff, to a ticket) / NUMARA METİN (bir talebe, görevli olarak)", AnswerTicket),
            new("+forget", "PLACE (a trusted device of yours, 1 for the first; 0 ends the protection) / SIRA (güvenilir bir cihazın, ilki 1; 0 korumayı bitirir)", ForgetDevice),
            new("+sealcode", $"CODE ({SealCodes.Length} digits: your seal code from now on) / KOD ({SealCodes.Length} rakam: artık mühür kodun)", SetSealCode),
            new("+event", "[NAME] (starts one; without a name: which there are) / [AD] (başlatır; adsız: hangileri var)", PlayEvent),
            new("+crowd", $"0-{Residents.LargestCrowd} (so many come to you) / 0-{Residents.LargestCrowd} (bu kadar kişi yanına gelir)", Gather),
        ];
    }

    /// <summary>True when the line was meant as such a word. One that makes no sense is answered with its form.</summary>
    public bool Take(Visitor visitor, string line)
    {
        if (line is not ['+', var first, ..] || !char.IsLetter(first))
            return false;
        var parts = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (Array.Find(_words, word => word.Name.Equals(parts[0], StringComparison.OrdinalIgnoreCase)) is not { } known)
            Chat.Tell(visitor, "There is no such word. +help lists them. / Böyle bir söz yok. +help hepsini sıralar.");
        else if (!known.Act(visitor, parts[1..]))
            Chat.Tell(visitor, Wording.Join($"Write: {known.Name} / Yaz: {known.Name}", known.Form));
        return true;
    }

    private static Func<Visitor, int[], bool> Does(Action<Visitor> act) => (visitor, _) =>
    {
        act(visitor);
        return true;
    };

    private bool Help(Visitor visitor, int[] numbers)
    {
        Describe(visitor, _words);
        return true;
    }

    private static void Describe(Visitor visitor, IEnumerable<Word> words)
    {
        foreach (var word in words)
            Chat.Tell(visitor, Wording.Join(word.Name, word.Form));
    }

    private bool ChooseLanguage(Visitor visitor, string[] parts)
    {
        var wanted = parts is [var word] ? word.ToUpperInvariant() : "";
        if (wanted is not (Wording.English or Wording.Turkish or "GAME"))
            return false;
        visitor.Account.Language = wanted == "GAME" ? null : wanted;
        var isKept = _world.Players.Accounts.SaveNow(visitor.Account);
        Chat.Tell(visitor, isKept ? "The realm speaks English to you. / Diyar seninle Türkçe konuşur." : "That could not be kept for next time. / Bu bir dahaki sefere saklanamadı.");
        return true;
    }

    private bool GoTo(Visitor visitor, int[] numbers)
    {
        if (numbers is not [var x, var z] || !visitor.Zone.Plan.Contains(new Spot(x, z)))
            return false;
        _world.Travel.Send(visitor, visitor.Zone, new Spot(x, z));
        return true;
    }

    private bool ChangeZone(Visitor visitor, int[] numbers)
    {
        if (numbers is not [var number] || _world.ZoneOf(number) is not { } zone)
            return false;
        _world.Travel.Send(visitor, zone, zone.Plan.HomeOf(visitor.Nation));
        return true;
    }

    // A name is that of another player, or one's own.
    private bool GiveTo(Visitor visitor, string[] parts)
    {
        if (parts is not [var name, ..] || char.IsAsciiDigit(name[0]))
            return Give(visitor, Word.NumbersOf(parts));
        return _world.Players.Named(name) is { } other && Give(other, Word.NumbersOf(parts[1..]));
    }

    private bool Give(Visitor visitor, int[] numbers)
    {
        if (numbers is not ([_] or [_, > 0]))
            return false;
        var (item, count) = ((uint)numbers[0], numbers.Length > 1 ? numbers[1] : 1);
        if (item == Bags.Money)
            _world.Bags.GiveMoney(visitor, (uint)count);
        else if (_world.Realm.Items.Has(item))
            GiveItem(visitor, item, (ushort)Math.Min(count, _world.Realm.Items[item].IsCountable ? LargestGift : 1));
        else
            return false;
        return true;
    }

    private void GiveItem(Visitor visitor, uint number, ushort count)
    {
        if (!_world.Bags.Give(visitor, number, count))
            Chat.Tell(visitor, "You cannot carry that. / Bunu taşıyamazsın.");
    }

    private bool Lend(Visitor visitor, int[] numbers)
    {
        if (numbers is not [var number, >= 1 and <= LongestLoan and var hours] || !_world.Realm.Items.Has((uint)number)
            || _world.Realm.Items[(uint)number].IsCountable)
            return false;
        if (!_world.Bags.Give(visitor, TimedItems.ForHours(_world.Bags.Make((uint)number), hours)))
            Chat.Tell(visitor, "You cannot carry that. / Bunu taşıyamazsın.");
        return true;
    }

    private bool SetWear(Visitor visitor, int[] numbers)
    {
        if (numbers is not [<= 100 and var percent])
            return false;
        _world.Wear.SetAll(visitor, percent);
        return true;
    }

    private bool SetLevel(Visitor visitor, int[] numbers)
    {
        if (numbers is not [>= 1 and <= Growth.HighestLevel and var level])
            return false;
        _world.Growth.SetLevel(visitor, level);
        return true;
    }

    private bool SetTime(Visitor visitor, int[] numbers)
    {
        if (numbers is not ([< 24] or [< 24, < 60]))
            return false;
        _world.Sky.SetTime(numbers[0], numbers.ElementAtOrDefault(1));
        return true;
    }

    private static bool SetWeather(Visitor visitor, int[] numbers)
    {
        const short UsualPercent = 80;
        if (numbers is not ([_] or [_, <= 100]) || numbers[0] is < Packets.WEATHER_FINE or > Packets.WEATHER_SNOW)
            return false;
        Sky.SetWeather(visitor.Zone, new Weather((byte)numbers[0], numbers.Length > 1 ? (short)numbers[1] : UsualPercent));
        return true;
    }

    private bool BeChallenged(Visitor visitor, int[] numbers)
    {
        _residents.Company.AskForDuel(visitor);
        return true;
    }

    private bool Gather(Visitor visitor, int[] numbers)
    {
        if (numbers is not [<= Residents.LargestCrowd and var count])
            return false;
        _residents.Gather(count, visitor);
        return true;
    }

    /// <param name="Form">What follows the word, in both languages where it has words.</param>
    /// <param name="Act">False when what follows the word does not fit the form.</param>
    private sealed record Word(string Name, string Form, Func<Visitor, string[], bool> Act)
    {
        /// <summary>A word that numbers follow.</summary>
        public Word(string name, string form, Func<Visitor, int[], bool> act)
            : this(name, form, (visitor, parts) => NumbersOf(parts) is var numbers && !numbers.Contains(-1) && act(visitor, numbers))
        {
        }

        public static int[] NumbersOf(string[] parts) =>
            Array.ConvertAll(parts, part => int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : -1);
    }
}
