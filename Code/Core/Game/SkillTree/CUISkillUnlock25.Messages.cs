using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// The lessons that the server offers, and what came of one.
public sealed partial class CUISkillUnlock25
{
    /// <summary>The feature's number, and its bit in the server's mask.</summary>
    public const byte SYS = 13;

    /// <inheritdoc cref="SYS"/>
    public const int BIT = 12;

    private const byte Lessons = 1, Unlock = 2;
    private const int Locked = 0, Unlocked = 1, LevelTooLow = 2;

    private readonly List<Kayit> m_L = []; // In the server's order
    private int m_iIstenenSeviye; // The level that was asked for (istenen seviye), 0 for any
    private bool m_bListe; // The list has come

    private static string AlreadyUnlocked => Q7Lang.L("This skill is already unlocked.", "Bu yetenek zaten açık.");

    [MobileFeature(SYS)]
    public static void Recv(byte op, Packet packet)
    {
        if (op == Lessons)
            s_p?.TakeLessons(R8(packet), packet);
        else if (op == Unlock)
            TakeResult(R8(packet), R16(packet));
    }

    private void TakeLessons(int result, Packet packet)
    {
        var shown = Secili?.Gorev ?? 0;
        m_L.Clear();
        m_bListe = true;
        if (result == MobileResult.Done)
        {
            R8(packet);
            for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
                m_L.Add(Kayit.From(packet));
        }
        Predicate<Kayit>[] wishes =
        [
            one => shown != 0 && one.Gorev == shown, one => m_iIstenenSeviye > 0 && one.Seviye == m_iIstenenSeviye, one => one.Durum == Locked,
            one => one.Durum != Unlocked, _ => true,
        ];
        m_iSec = Math.Max(0, wishes.Select(wish => m_L.FindIndex(wish)).FirstOrDefault(index => index >= 0));
        Ciz();
        if (result != MobileResult.Done)
            Txt(this, "txt_ipucu", Rc(result));
    }

    private static void TakeResult(int result, int lesson)
    {
        if (result != MobileResult.Done)
        {
            CMobil25.Box(result, Title, result switch
            {
                MobileResult.NotAtNpc => Q7Lang.L("Talk to your class master and stay next to them.", "Sınıf ustanla konuş ve yanında kal."),
                MobileResult.NotFound => Q7Lang.L("Some required items are missing.", "Gereken eşyalar eksik."),
                MobileResult.Forbidden => AlreadyUnlocked,
                MobileResult.Unsuitable => Q7Lang.L("Your level or class does not fit this unlock.", "Seviyen ya da sınıfın bu kilide uygun değil."),
                _ => null,
            });
            return;
        }
        var text = s_p?.m_L.Find(one => one.Gorev == lesson) is { } known
            ? Q7Lang.Fill(Q7Lang.L(
                "Level {0} skills unlocked. Learn them from the skill tree.", "Sv. {0} yeteneklerinin kilidi açıldı. Beceri ağacından öğrenebilirsin."), known.Seviye)
            : Q7Lang.L("Skill unlocked.", "Yeteneğin kilidi açıldı.");
        if (s_p is { IsShown: true } panel)
            panel.Txt(panel, "txt_ipucu", text);
        SystemMsg(text);
    }

    /// <summary>A lesson. In English: "record".</summary>
    /// <param name="Gorev">Its quest.</param>
    /// <param name="Seviye">The level whose skills it opens.</param>
    /// <param name="Durum">Whether they are locked, unlocked, or above the player's level.</param>
    /// <param name="Crell">What it costs.</param>
    /// <param name="Bilgi">What the server says of it.</param>
    /// <param name="Esya">What it takes.</param>
    private sealed record Kayit(ushort Gorev, int Seviye, int Durum, uint Crell, string Bilgi, List<(uint Esya, int Adet)> Esya)
    {
        public static Kayit From(Packet packet)
        {
            var lesson = new Kayit(R16(packet), R8(packet), R8(packet), R32(packet), CGameBase.SunucuMetin85(RStr(packet)), []);
            for (var left = R8(packet); left > 0; left--)
                lesson.Esya.Add((R32(packet), R16(packet)));
            return lesson;
        }
    }
}
