using System.Buffers;

namespace Velquor.Core;

// Mends the texts of loaded tables. Rows hold texts in in-game form: they are compared as plain Unicode and put back.
public partial class CGameBase
{
    private static readonly SearchValues<char> s_vowels = SearchValues.Create("aeıioöuüAEIİOÖUÜ");

    /// <summary>The end of the names of skills that only count in tournaments.</summary>
    public const string TURNUVA_EN25 = "[Tournament Use Only]";

    /// <summary>Gives items the Turkish names that their table lacks. Callers see to it that the language is Turkish.</summary>
    public static void TrEsyaAdlari25()
    {
        foreach (var (id, name) in s_TrEsyaAdi25)
        {
            if (s_pTbl_Items_Basic.Find(id) is { } row)
                row.szName = Q7Lang.ToGame(name);
        }
    }

    /// <summary>In Turkish: translates the quest talk that the table has in English.</summary>
    public static void KonusmaTr25()
    {
        if (!Q7Lang.IsTurkish)
            return;
        foreach (var (_, row) in s_pTbl_QuestTalk)
            Translate(s_KonusmaTr25, ref row.szTalk);
    }

    /// <summary>In Turkish: translates the names and texts of quests that the tables have in English.</summary>
    public static void GorevAdTr25()
    {
        if (!Q7Lang.IsTurkish)
            return;
        foreach (var (_, row) in s_pTbl_QuestGuide25)
        {
            row.szName = GorevCevir25(row.szName, true);
            row.szDesc = GorevCevir25(row.szDesc, false);
            row.szJournal = GorevCevir25(row.szJournal, false);
        }
        foreach (var (_, row) in s_pTbl_QuestContent)
            row.szName = GorevCevir25(row.szName, true);
    }

    /// <summary>The Turkish form of a quest text, or the text itself. A name may end in a roman number, which it keeps.</summary>
    public static string GorevCevir25(string text, bool ad)
    {
        var plain = Plain(text);
        if (plain.Length == 0)
            return text;
        if (QuestText(plain) is { } whole)
            return Q7Lang.ToGame(whole);
        if (!ad || Array.FindLast(s_Roma25, number => plain.EndsWith(number, StringComparison.Ordinal)) is not { } suffix)
            return text;
        return QuestText(plain[..^suffix.Length].TrimEnd()) is { } name ? Q7Lang.ToGame(name + suffix) : text;

        static string? QuestText(string english) => s_GorevMetinTr25.GetValueOrDefault(english) ?? s_GorevAdTr25.GetValueOrDefault(english);
    }

    /// <summary>In Turkish: translates the names and descriptions of skills that the table has in English.</summary>
    public static void BeceriMetinTr25()
    {
        if (!Q7Lang.IsTurkish)
            return;
        foreach (var (_, row) in s_pTbl_Skill)
        {
            Translate(s_BeceriAciklamaTr25, ref row.szDesc);

            var name = Plain(row.szName);
            var suffix = "";
            if (name.EndsWith(TURNUVA_EN25, StringComparison.Ordinal))
            {
                name = name[..^TURNUVA_EN25.Length].Trim();
                suffix = " [Yalnız Turnuva]";
            }
            var turkish = s_BeceriAdTumTr25.GetValueOrDefault(name);
            if (turkish != null || suffix.Length > 0)
                row.szName = Q7Lang.ToGame((turkish ?? name) + suffix);
        }
    }

    /// <summary>
    /// Puts names where skill rows have descriptions and, in Turkish, capitals where they belong. It comes before
    /// <see cref="BeceriMetinTr25"/>, which then finds the English names that are left.
    /// </summary>
    public static void BeceriAdDuzelt25()
    {
        const uint firstMonsterSkill = 300000; // Their names may be of any length
        foreach (var (id, row) in s_pTbl_Skill)
        {
            var name = Q7Lang.FromGame(row.szName);
            if (Q7Lang.IsTurkish)
            {
                if (id < firstMonsterSkill && s_BeceriTr25.TryGetValue(name, out var right))
                {
                    row.szName = Q7Lang.ToGame(right);
                    continue;
                }
                var written = TrBasHarf25(name);
                if (written != name)
                    row.szName = Q7Lang.ToGame(name = written);
            }
            if (id < firstMonsterSkill && IsDescription(name) && SkillName(row) is { } real)
                row.szName = Q7Lang.ToGame((Q7Lang.IsTurkish ? real.Tr : real.En) + (id == 107006 ? " II" : ""));
        }

        static bool IsDescription(string name) =>
            name.Contains('%') || name.Length > 34 || name.Contains(". ", StringComparison.Ordinal)
            || name.StartsWith('[') && !name.StartsWith("[Pasif]", StringComparison.Ordinal) && !name.StartsWith("[Passive]", StringComparison.Ordinal);

        static (string En, string Tr)? SkillName(__TABLE_UPC_SKILL row) =>
            row.dwID == 105255 ? ("Anger Explosion", "Öfke Patlaması")
            : s_BeceriAd25.TryGetValue(Plain(row.szEngName), out var pair) ? pair : null;
    }

    /// <summary>A name in plain Unicode with its capitals as Turkish writes them.</summary>
    public static string TrBasHarf25(string name)
    {
        name = name.Trim();
        if (name.EndsWith('.') && !name.EndsWith("..", StringComparison.Ordinal))
            name = name[..^1];
        return string.Join(' ', name.Split(' ').Select(Word));

        static string Word(string word)
        {
            if (word.Length < 2)
                return word;
            var apostrophe = word.IndexOf('\'');
            if (apostrophe > 0 && apostrophe + 1 < word.Length && char.IsUpper(word[apostrophe + 1]))
                word = word[..(apostrophe + 1)] + SuffixLetter(word, apostrophe) + word[(apostrophe + 2)..];
            if (word[0] == 'I' && char.IsLower(word[1]) && !s_NoktasizI25.Contains(word) && !GoesOnDotless(word))
                word = 'İ' + word[1..];
            return word == "Illüzyon" ? "İllüzyon" : word;
        }

        // Vowels of a word go together: "Isırgan" begins without a dot, as its second one has none.
        static bool GoesOnDotless(string word)
        {
            var next = word.AsSpan(1).IndexOfAny(s_vowels);
            return next >= 0 && word[next + 1] == 'ı';
        }

        // A suffix begins small; its "I" is dotted or not after the last vowel of the name.
        static char SuffixLetter(string word, int apostrophe)
        {
            var letter = word[apostrophe + 1];
            if (letter != 'I')
                return letter == 'İ' ? 'i' : char.ToLowerInvariant(letter);
            var vowel = word.AsSpan(0, apostrophe).LastIndexOfAny(s_vowels);
            return vowel >= 0 && "eiöüEIİÖÜ".Contains(word[vowel]) ? 'i' : 'ı';
        }
    }

    /// <summary>In Turkish: names the two priests whom the table has in English.</summary>
    public static void NpcAdTr25()
    {
        if (!Q7Lang.IsTurkish)
            return;
        Rename(15277, "[Rahibe] Edda");
        Rename(25277, "[Rahip] Brom");

        static void Rename(uint npc, string name)
        {
            if (s_pTbl_NpcNames25.Find(npc) is { } row && Q7Lang.FromGame(row.szName).StartsWith("[Priest]", StringComparison.Ordinal))
                row.szName = Q7Lang.ToGame(name);
        }
    }

    /// <summary>A text that the server sends in Turkish only, in the player's language as far as it is known.</summary>
    public static string SunucuMetin85(string text)
    {
        const string hunt = " Avı";
        if (Q7Lang.IsTurkish || string.IsNullOrEmpty(text))
            return text;
        var received = text.AsSpan().ContainsAnyInRange('\u0080', '\u00FF');
        var plain = (received ? ClientCodePage.ToUnicodeString(text) : Q7Lang.FromGame(text)).Trim();
        if (s_SunucuEn85.TryGetValue(plain, out var english))
            return Q7Lang.ToGame(english);
        return plain.EndsWith(hunt, StringComparison.Ordinal) ? Q7Lang.ToGame(plain[..^hunt.Length] + " Hunt") : text;
    }

    private static string Plain(string text) => Q7Lang.FromGame(text).Trim();

    private static void Translate(Dictionary<string, string> dictionary, ref string text)
    {
        if (text.Length > 0 && dictionary.TryGetValue(Plain(text), out var turkish))
            text = Q7Lang.ToGame(turkish);
    }
}
