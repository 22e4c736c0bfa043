namespace Velquor.UI.Mobil;

/// <summary>Has a finger scroll the tracker of quests, row by row. In English: "mobile: scroll the quests".</summary>
public sealed class MobilGorevKaydir : Component, IDragBegin, IDrag, IDragEnd
{
    private const float SatirBirim = 88, RowShare = 0.6f; // In English: "row's units".
    private const float SmallestScale = 0.0001f;

    private float _birikim; // In English: "what has gathered".

    /// <summary>In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
        if (w && w.Entity.Get<MobilGorevKaydir>() is null)
            w.Entity.Add<MobilGorevKaydir>();
    }

    public void OnDragBegin(PointerEvent e) => _birikim = 0;

    public void OnDrag(PointerEvent e)
    {
        const float step = RowShare * SatirBirim;
        if (Entity.WorldScale.Y is var scale && scale <= SmallestScale)
            return;
        _birikim += e.Delta.Y / scale;
        while (Math.Abs(_birikim) >= step)
        {
            var rows = Math.Sign(_birikim);
            _birikim -= rows * step;
            if (COffline2622QuestMiniTip.Kaydir81(rows))
                continue;
            _birikim = 0;
            return;
        }
    }

    public void OnDragEnd(PointerEvent e) => _birikim = 0;
}
