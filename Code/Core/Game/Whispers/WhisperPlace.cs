namespace Velquor.Core;

/// <summary>Where a conversation or its bar stands at the right edge: beside the party's list, whose bars a healer has to see.</summary>
internal struct WhisperPlace
{
    private FollowedCorner _corner;
    private int _fromEdge, _top;

    /// <summary>Gives it another place among the others. One that the player has dragged away stays there.</summary>
    public void Put(CQ7UIBase part, int fromEdge, int top)
    {
        (_fromEdge, _top) = (fromEdge, top);
        _corner.Refit(part, Corner(part));
    }

    /// <summary>Once a frame, since the list comes and goes.</summary>
    public void Follow(CQ7UIBase part) => _corner.Follow(part, Corner(part));

    private readonly _POINT Corner(CQ7UIBase part) => RightEdge.ClearOfParty(_fromEdge, _top, part);
}
