namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>Closes the whispers, or opens the one with the last partner. In English: "mobile whisper".</summary>
    public void MobilPm25()
    {
        if (CUIMobilIlan25.PmHedefAl() is { Length: > 0 } chosen)
            COffline2622Whisper.OpenFor(chosen);
        else if (!COffline2622Whisper.MobilAcikKapat25())
            COffline2622Whisper.OpenFor(CPmGecmis25.SonOrtak());
    }
}
