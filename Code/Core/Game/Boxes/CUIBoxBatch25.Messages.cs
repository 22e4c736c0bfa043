/*
 * Takes the server's messages about a run and turns them into the panel's state. The answer to a
 * start sets m_bCalisiyor, progress changes only the text, and the summary stores the finds and
 * ends the run. These steps reach the panel through s_p: without one, progress is dropped, while a
 * summary is still read, told in a system message and followed by a renewal of the warehouse if a
 * find went there.
 */
using System.Globalization;
using System.Text;
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// How a run begins, goes on and ends.
public sealed partial class CUIBoxBatch25
{
    /// <summary>
    /// Start is both the request that Begin sends and the answer that TakeStart handles; Stop is
    /// only sent.
    /// </summary>
    private const byte Start = 1, Summary = 2, Progress = 3, Stop = 4;
    private const byte GemsAndPieces = 1, Warehouse = 1;
    private const int MostLines = 12;
    private const float SecondsUntilBagIsNew = 0.6f, SecondsBetweenLooks = 0.3f;

    // What came out (çıkan), and where each of it went (yer: place).
    private readonly List<(uint Item, int Count)> m_Cikan = [];
    /// <summary>
    /// Entry i is the place of find i in m_Cikan, so both lists must be filled and cleared
    /// together.
    /// </summary>
    private readonly List<byte> m_CikanYer = [];
    private bool m_bCalisiyor; // In English: "runs".
    private bool _isAsking; // A second press of the button would be refused, and the refusal taken for the end of the first run.

    [MobileFeature(SYS_KUTU)]
    public static void Recv(byte op, Packet packet)
    {
        switch (op)
        {
            case Start:
                // Arguments are evaluated from left to right, so their order is that of the fields
                // in the message; reading them in another order would mix them up.
                TakeStart(R8(packet), R8(packet), R16(packet));
                break;
            case Progress:
                s_p?.ShowProgress(R16(packet), R16(packet));
                break;
            case Summary:
                TakeSummary(R8(packet), R16(packet), packet);
                break;
        }
    }

    /// <summary>Why a run ended. In English: "reason".</summary>
    public static string Sebep(int code) => code switch
    {
        MobileResult.Done => Q7Lang.L("Done.", "Tamamlandı."),
        MobileResult.Busy => Q7Lang.L("Stopped (cancelled or busy: trade, stall, death).", "Durdu (iptal ya da meşgul: takas, tezgâh, ölüm)."),
        MobileResult.NotAtNpc => Q7Lang.L("The NPC is too far.", "NPC uzakta."),
        MobileResult.NoMoney => Q7Lang.L("Not enough Crell / coins.", "Crell / jeton yetersiz."),
        MobileResult.BagFull => Q7Lang.L("Bag (and warehouse) full.", "Çanta (ve depo) dolu."),
        MobileResult.TooHeavy => Q7Lang.L("Too heavy.", "Ağırlık sınırı."),
        MobileResult.NotFound => Q7Lang.L("No more items to open.", "Açılacak eşya bitti."),
        MobileResult.Unsuitable => CannotOpen,
        _ => Rc(code),
    };

    private static string CannotOpen => Q7Lang.L("This item cannot be opened in batch.", "Bu eşya toplu açılamaz.");

    private static void TakeStart(int result, int kind, int total)
    {
        CMobil25.Box(result, Title, result switch
        {
            MobileResult.NotAtNpc => Q7Lang.L(
                "Gems and pieces open at the Chaotic Generator in Pellisar.", "Gem ve parçalar Pellisar'daki Chaotic Generator'da açılır."),
            MobileResult.Unsuitable => CannotOpen,
            _ => null,
        });
        if (s_p is not { } panel)
            return;
        // Whatever the answer, another start may be asked for; only Done counts as a run. Ciz
        // comes after, since it sets the buttons by m_bCalisiyor.
        panel._isAsking = false;
        panel.m_bCalisiyor = result == MobileResult.Done;
        panel.Ciz();
        var what = kind == GemsAndPieces ? Q7Lang.L("Gem / piece", "Gem / parça") : Q7Lang.L("Chest", "Sandık");
        panel.Txt(panel, "txt_ilerleme", result == MobileResult.Done ? string.Create(CultureInfo.InvariantCulture, $"{what}: 0 / {total}") : "");
    }

    private void ShowProgress(int opened, int total)
    {
        Txt(this, "txt_ilerleme", Q7Lang.Fill(Q7Lang.L("Opened {0} / {1}", "Açılan {0} / {1}"), opened, total));
        SonraCiz(SecondsBetweenLooks);
    }

    private static void TakeSummary(int reason, int opened, Packet packet)
    {
        List<(uint Item, int Count)> finds = [];
        List<byte> places = [];
        // A find takes 7 bytes: item 4, count 2, place 1. The loop also ends once the packet is
        // read through, so if 5 are announced and 2 are there, it gives 2.
        for (var left = R16(packet); left > 0 && packet.rpos < packet.size; left--)
        {
            finds.Add((R32(packet), R16(packet)));
            places.Add(R8(packet));
        }
        var text = Q7Lang.Fill(Q7Lang.L("{0} opened. {1}", "{0} adet açıldı. {1}"), opened, Sebep(reason));
        s_p?.Show(text, finds, places);
        SystemMsg(Q7Lang.L("Batch open: ", "Toplu açma: ") + text);
        if (places.Contains(Warehouse))
            StorageMessages.RenewWarehouse();
    }

    private void Show(string summary, List<(uint Item, int Count)> finds, List<byte> places)
    {
        // Must come before Ciz, which would otherwise leave Start disabled and Stop enabled.
        m_bCalisiyor = false;
        ForgetFinds();
        m_Cikan.AddRange(finds);
        m_CikanYer.AddRange(places);
        var text = new StringBuilder(summary);
        // Without a usable row list the finds go into the text, at most 12 of them: of 20 finds it
        // names the first 12, while m_Cikan keeps all 20.
        if (m_Rows is not { Ok: true })
        {
            foreach (var (i, (item, count)) in finds.Take(MostLines).Index())
                text.Append('\n').Append(Times(item, count)).Append(places[i] == Warehouse ? Q7Lang.L(" (warehouse)", " (depo)") : "");
        }
        Txt(this, "txt_ilerleme", text.ToString());
        Ciz();
        SonraCiz(SecondsUntilBagIsNew);
    }
}
