using System.Globalization;

namespace Velquor.Core;

/// <summary>The whispers and the block list of the character that is playing, kept on this device (geçmiş: history).</summary>
/// <remarks>Names and texts may be given in any form; they are kept and given back in Unicode.</remarks>
public static partial class CPmGecmis25
{
    /// <summary>The most lines that are kept for each partner (ortak başına), and in all (toplam).</summary>
    public const int ORTAK_BASINA = 200, TOPLAM = 3000;

    // The lines, oldest first, and the blocked names (engel: block).
    private static readonly List<Satir> s_Satirlar = [];
    private static readonly HashSet<string> s_Engel = new(Q7Lang.Names);

    // Whose they are.
    private static string? s_szKarakter;

    /// <summary>A text without what would end a field or a line of the files (temiz: clean).</summary>
    public static string Temiz(string? text) => (text ?? "").Replace('\t', ' ').Replace('\r', ' ').Replace('\n', ' ');

    /// <summary>The seconds since 1970 (şimdi: now).</summary>
    public static uint Simdi() => (uint)DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>Stores a whisper (ekle: add).</summary>
    public static void Ekle(string? partner, bool incoming, string? text)
    {
        if (!Names(partner, out var name))
            return;
        var line = new Satir(Simdi(), name, incoming, Temiz(Q7Lang.Plain(text)));
        s_Satirlar.Add(line);
        if (s_Satirlar.Count(other => other.IsWith(name)) > ORTAK_BASINA)
        {
            s_Satirlar.RemoveAt(s_Satirlar.FindIndex(other => other.IsWith(name)));
            Yaz();
        }
        else if (!Trim())
        {
            Append(line);
        }
    }

    /// <summary>Writes another text in place of the last whisper to a partner that has one.</summary>
    public static void Replace(string? partner, string text, string now)
    {
        if (!Names(partner, out var name))
            return;
        var said = Temiz(Q7Lang.Plain(text));
        var place = s_Satirlar.FindLastIndex(line => !line.Gelen && line.Metin == said && line.IsWith(name));
        if (place < 0)
            return;
        s_Satirlar[place] = s_Satirlar[place] with { Metin = Temiz(Q7Lang.Plain(now)) };
        Yaz();
    }

    /// <summary>The newest lines with a partner, oldest first (satırlar: lines).</summary>
    public static List<Satir> Satirlar(string? partner, int most) =>
        Names(partner, out var name) ? [.. s_Satirlar.Where(line => line.IsWith(name)).TakeLast(most)] : [];

    /// <summary>Every partner once, the latest first (ortaklar: partners).</summary>
    public static List<string> Ortaklar() =>
        Hazir() ? [.. Enumerable.Reverse(s_Satirlar).Select(line => line.Ortak).Distinct(Q7Lang.Names)] : [];

    /// <summary>The latest partner (son: last).</summary>
    public static string? SonOrtak() => Ortaklar().FirstOrDefault();

    /// <summary>Whether a name is blocked (engelli).</summary>
    public static bool Engelli(string? name) => Names(name, out var key) && s_Engel.Contains(key);

    /// <summary>Blocks a name (engelle), or lifts its block.</summary>
    public static void Engelle(string? name, bool block)
    {
        if (!Names(name, out var key))
            return;
        if (block)
            s_Engel.Add(key);
        else
            s_Engel.Remove(key);
        WriteBlockList();
    }

    /// <summary>Deletes (sil) all lines with a partner.</summary>
    public static void Sil(string? partner)
    {
        if (!Names(partner, out var name))
            return;
        s_Satirlar.RemoveAll(line => line.IsWith(name));
        Yaz();
    }

    // False for an empty name, and without a character.
    private static bool Names(string? given, out string name)
    {
        name = Temiz(Q7Lang.Plain(given)).Trim();
        return name.Length > 0 && Hazir();
    }

    // True when there were too many lines.
    private static bool Trim()
    {
        if (s_Satirlar.Count <= TOPLAM)
            return false;
        s_Satirlar.RemoveRange(0, s_Satirlar.Count - TOPLAM);
        Yaz();
        return true;
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        s_szKarakter = null;
        s_Satirlar.Clear();
        s_Engel.Clear();
    }

    /// <summary>One whisper (satır: line).</summary>
    /// <param name="Zaman">When it was stored, in seconds since 1970.</param>
    /// <param name="Ortak">The partner.</param>
    /// <param name="Gelen">It came from him.</param>
    /// <param name="Metin">The text.</param>
    public readonly record struct Satir(uint Zaman, string Ortak, bool Gelen, string Metin)
    {
        internal bool IsWith(string partner) => Q7Lang.SameText(Ortak, partner);

        internal string ToFileLine() => string.Create(CultureInfo.InvariantCulture, $"{Zaman}\t{Ortak}\t{(Gelen ? 1 : 0)}\t{Temiz(Metin)}\n");
    }
}
