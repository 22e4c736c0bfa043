namespace Velquor.Core;

/// <summary>A short list of rows that never scrolls, as many on every set. In English: "mobile rows".</summary>
public sealed class CMobilSatirlar25
{
    private const int LeastStep = 8;

    private readonly RowCopies? m_Satir; // In English: "row".

    /// <param name="w">The window.</param>
    /// <param name="szSablon">The row that is copied; it stays hidden.</param>
    /// <param name="fOran">From one row to the next, in heights of the row.</param>
    /// <param name="iKapasite">How many rows there are at most.</param>
    public CMobilSatirlar25(COffline2622Window w, string szSablon, float fOran, int iKapasite)
    {
        Sablon = w.Find(szSablon);
        if (Sablon == null)
            return;
        var height = Sablon.GetHeight();
        m_Satir = new RowCopies(Sablon, (int)Step(height), Step(CMobilYerli25.Boy(Sablon, height)));
        Kapasite = Math.Max(1, iKapasite);
        Sablon.SetVisible(false);

        float Step(float of) => Math.Max(LeastStep, MathF.Round(of * fOran));
    }

    /// <summary>The row that is copied; null when the layout lacks it. In English: "template".</summary>
    public CQ7UIBase? Sablon { get; }

    public bool Ok => Sablon != null;

    /// <summary>The most rows. In English: "capacity".</summary>
    public int Kapasite { get; }

    /// <summary>A row, which is made if need be; null beyond the capacity. In English: "row".</summary>
    public CQ7UIBase? Satir(int i) => i < Kapasite ? m_Satir?[i] : null;

    /// <inheritdoc cref="RowCopies.Show"/>
    /// <remarks>In English: "show".</remarks>
    public void Goster(int n, Func<int, object>? meaning = null) => m_Satir?.Show(Math.Min(n, Kapasite), meaning);

    /// <summary>The row that a control is in; -1 for none. In English: "order".</summary>
    public int Sira(CQ7UIBase? p) => m_Satir?.IndexOf(p) ?? -1;
}
