namespace Velquor.Core;

/// <summary>Shows what hangs over the characters. Labels and marks show for the one frame in which they are given.</summary>
/// <remarks>The owner is a character's id. Places are pixels of the game's screen from its top left, colours are 0xAARRGGBB.</remarks>
public interface IWorldOverlayView
{
    /// <summary>One of the lines of a character: 0 name, 1 clan, 2 information, 3 balloon.</summary>
    void Label(int owner, int line, int centreX, int top, string? text, uint color, int pixelHeight, bool bold, int clanId);

    /// <summary>The mark of a tier from 0 to 5, or with 10 added the same without its frame.</summary>
    void RankMark(int owner, int tier, int left, int top);

    void PartyMark(int owner, int left, int top);

    /// <summary>False when the clan has no symbol, or none yet.</summary>
    bool ClanMark(int owner, int clanId, int left, int top);

    /// <summary>Keeps other characters' names off a sign over a character, for this one frame.</summary>
    void KeepFree(int owner, _RECT sign)
    {
    }

    /// <summary>How many pixels above their place a character's labels stand, because others are in their way: a sign over them goes up as far.</summary>
    int RiseOf(int owner) => 0;

    /// <summary>Whether somebody else's name shows in a region.</summary>
    bool HasNameIn(_RECT region, int exceptOwner) => false;

    /// <summary>Lays part 1 of the target's symbol on the ground; false when the caller has to draw it.</summary>
    bool Target(__Vector3 position, float size, float height, CQ7Shape symbol);

    /// <summary>Lets a number rise from a place in the world.</summary>
    /// <param name="world">Where it starts.</param>
    /// <param name="value">The number.</param>
    /// <param name="kind">One of <see cref="FloatKind"/>.</param>
    void Float(__Vector3 world, int value, int kind);
}
