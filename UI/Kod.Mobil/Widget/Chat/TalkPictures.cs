using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Keeps the pictures in a talk where its text has room for them: on the phone its lines are others than the game counts.</summary>
public sealed class TalkPictures : Component
{
    // The blanks that the game leaves for a picture.
    private const char Room = '\u00A0';

    private readonly List<RectNode> _pictures = [];
    private readonly List<int> _rooms = [];
    private string? _placed;
    private RectF _line;

    // How many there were, and where the last one was put: the game brings them after their text, and to its own places.
    private int _count;
    private Vector2 _end;

    protected override void OnLateUpdate()
    {
        if (Entity.Get<GuiText>() is not { } text || Entity.ChildCount == 0)
            return;
        // The first line moves when the text is scrolled, and when its box or size changes.
        var line = text.CaretAt(0);
        FindPictures();
        if (ReferenceEquals(_placed, text.Text) && line == _line && _pictures.Count == _count && (_count == 0 || _pictures[^1].Pos == _end))
            return;
        (_placed, _line) = (text.Text, line);
        FindRooms(_placed);

        // The last ones: those that the game has scrolled out have no picture.
        var first = _rooms.Count - _pictures.Count;
        for (var i = Math.Max(0, -first); i < _pictures.Count; i++)
        {
            var (at, own) = (text.CaretAt(_rooms[first + i]), Entity.Rect!.Rect);
            MobilPencereDuzen.Kutu(_pictures[i].Entity, Entity, at.X - own.X, own.Max.Y - at.Max.Y, at.Height, at.Height);
        }
        (_count, _end) = (_pictures.Count, _pictures.Count > 0 ? _pictures[^1].Pos : default);
    }

    private void FindRooms(string text)
    {
        _rooms.Clear();
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == Room && (i == 0 || text[i - 1] != Room))
                _rooms.Add(i);
        }
    }

    // In the order in which one reads them.
    private void FindPictures()
    {
        _pictures.Clear();
        foreach (var child in Entity)
        {
            if (child is { Active: true, Rect: { } rect } && child.Get<GuiImage>() is not null)
                _pictures.Add(rect);
        }
        _pictures.Sort(static (a, b) => Math.Abs(a.Pos.Y - b.Pos.Y) > 1 ? b.Pos.Y.CompareTo(a.Pos.Y) : a.Pos.X.CompareTo(b.Pos.X));
    }
}
