using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// What the server tells. It knows the device by the id that came with the log-in, never by its name.
public sealed partial class CUISafeDevice25
{
    private const byte StatusAndList = 1, TurnOn = 2, AddThis = 3;

    [MobileFeature(SYS_CIHAZ)]
    public static void Recv(byte op, Packet packet)
    {
        switch (op)
        {
            case StatusAndList:
                s_p?.TakeList(packet);
                break;
            case TurnOn or AddThis:
                TakeResult(op, R8(packet));
                break;
        }
    }

    private void TakeList(Packet packet)
    {
        var result = R8(packet);
        if (result != MobileResult.Done)
        {
            Txt(this, "txt_durum", Rc(result));
            return;
        }
        m_bKuresel = R8(packet) != 0;
        m_bHesap = R8(packet) != 0;
        m_bBilinir = R8(packet) != 0;
        m_bGuvenilir = R8(packet) != 0;
        m_iAzami = R8(packet);
        m_Liste.Clear();
        for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
            m_Liste.Add(Cihaz.From(packet));
        Ciz();
    }

    private static void TakeResult(byte operation, int result)
    {
        if (result == MobileResult.Done)
        {
            SystemMsg(operation == TurnOn
                ? Q7Lang.L("Secure device protection is on; this device was added.", "Güvenli cihaz koruması açıldı; bu cihaz eklendi.")
                : Q7Lang.L("This device was added.", "Bu cihaz eklendi."));
            return;
        }
        CMobil25.Box(result, Title, result switch
        {
            MobileResult.Unsuitable => Q7Lang.L("This client did not send a device id; restart the game from the launcher.",
                "Bu istemci cihaz kimliği yollamadı; oyunu launcher'dan yeniden başlat."),
            MobileResult.LimitReached => Q7Lang.L("The device list is full; remove one on the website.", "Cihaz listesi dolu; sitede birini kaldır."),
            _ => null,
        });
    }

    /// <summary>A trusted device. In English: "device".</summary>
    /// <param name="Id">Its number on the server.</param>
    /// <param name="Ad">The name that the player gave it.</param>
    /// <param name="Eklenme">When it was added, in seconds since 1970.</param>
    /// <param name="Son">When it was last used; 0 for never.</param>
    /// <param name="Bu">Whether it is this one.</param>
    public readonly record struct Cihaz(uint Id, string Ad, uint Eklenme, uint Son, bool Bu)
    {
        public static Cihaz From(Packet packet) => new(R32(packet), Q7Lang.WireToGame(RStr(packet)), R32(packet), R32(packet), R8(packet) == 1);
    }
}
