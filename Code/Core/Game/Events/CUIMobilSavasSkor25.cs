namespace Velquor.Core;

/// <summary>The base of the phone's boards for wars. They show what the game knows, anew each second. In English: "mobile: war score".</summary>
public abstract class CUIMobilSavasSkor25 : CUIMobilYalniz25
{
    private const string NoTime = "--:--";

    // The rows of players, of which nobody tells. In English: "row".
    private CMobilSatirlar25? m_Satir;

    /// <summary>A nation's score; below 0 for one that has not come. In English: "points".</summary>
    public static string Puan(int value) => value < 0 ? "-" : CMobilRef25.Sayi(value);

    /// <summary>What the event's clock shows. In English: "countdown".</summary>
    public static string Sayac() =>
        PM?.m_pUITimer25 is { m_bVisible: true } timer && Str(timer, "str_time")?.m_szString.Trim() is { Length: > 0 } time ? time : NoTime;

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Satir = new CMobilSatirlar25(this, "satir_oyuncu", 1, 1);
    }

    public override void OnOpen()
    {
        m_Satir?.Goster(0);
        Txt(this, "txt_teslim_bilgi", "");
        Txt(this, "txt_baslik", Baslik);
        Ciz();
    }

    protected override void Ciz() => SonraCiz(1);
}
