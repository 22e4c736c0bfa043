using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Puts the score of the border war below the target's frame, larger than on the desktop. In English: "mobile score box".</summary>
public sealed class MobilSkorKutusu : Component
{
    // In English: "scale" and "top".
    private const float OLCEK = 1.5f, UST = 184;

    private const float ScoreSize = 15, TextSize = 13;

    // On the phone's stage; a smaller text cannot be read.
    private const float LeastShown = 26;

    private UiWindow _w = null!;

    // The texts as they were found at the last opening; null has them looked for. In English: "texts" and "heights".
    private List<GuiText>? _yazi;
    private readonly List<float> _boy = [];

    [OnOpening("re_borderdff")]
    internal static void Kur(UiWindow w)
    {
        var box = w.Entity.GetOrAdd<MobilSkorKutusu>();
        (box._w, box._yazi) = (w, null);
        box.Uygula();
    }

    protected override void OnLateUpdate()
    {
        if (_w && _w.IsOpen)
            Uygula();
    }

    // In English: "apply".
    private void Uygula()
    {
        if (_w.Entity.Parent?.Rect is not { } layer)
            return;
        MobilSureKutusu.Place(_w, OLCEK, MathF.Round((layer.Rect.Width - OLCEK * _w.Rect.Rect.Width) / 2), UST);
        if (_yazi == null)
            FindTexts(_yazi = []);
        for (var i = 0; i < _yazi.Count; i++)
        {
            if (_yazi[i] is not { Alive: true } text)
                continue;
            text.AutoSize = text.Wrap = false;
            text.Overflow = TextOverflow.Overflow;
            if (Math.Abs(text.Size - _boy[i]) > 0.01f)
                text.Size = _boy[i];
        }
    }

    private void FindTexts(List<GuiText> texts)
    {
        _w.Entity.All(texts, inactive: true);
        _boy.Clear();
        foreach (var text in texts)
        {
            MobilYaziSerbest.Kur(text.Entity);
            var isScore = text.Name.StartsWith("str_", StringComparison.Ordinal) && text.Name.EndsWith("score", StringComparison.Ordinal);
            _boy.Add(Math.Max(isScore ? ScoreSize : TextSize, LeastShown / OLCEK));
        }
    }
}
