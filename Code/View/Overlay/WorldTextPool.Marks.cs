/*
 * Shows pictures through the same keyed elements as the labels, each kind on a line number of its
 * own. A mark therefore has to be asked for in every frame, or EndFrame takes it away. IconAt also
 * enters it with Put, so it shares its owner's plate and moves up or aside together with the name.
 */
using System.Numerics;

namespace Velquor.View;

// The pictures beside a name: rank, clan and party leader.
public sealed partial class WorldTextPool
{
    private const int Tiers = 6, Unframed = 10;
    private const int LeastSymbol = 16, SymbolGap = 2;

    /// <summary>Has the clan's symbol stand before the clan's name too.</summary>
    public static bool ShowClanSymbol;

    // The game's textures begin with their top row, those of the engine with their bottom row.
    private static readonly RectF s_upright = new(0, 0, 1, 1), s_flipped = new(0, 1, 1, -1);

    private readonly CQ7Texture?[] _rankTex = new CQ7Texture?[2 * Tiers];
    /// <summary>
    /// Kept apart from the texture, since null is also a result: a picture that could not be had is
    /// not asked for again.
    /// </summary>
    private readonly bool[] _rankTried = new bool[2 * Tiers];

    private static Vector2 MarkSize => new(CPlayerBase.RankMarkW86, CPlayerBase.RankMarkH86);

    public void RankMark(int owner, int tier, int left, int top)
    {
        // Tier 3 gives number 3 and slot 3, tier 13 gives number 3 and slot 9. Remainders of 6 to
        // 9 and negative ones are turned away.
        if (tier % Unframed is not (>= 0 and < Tiers and var number))
            return;
        using var measured = new AllocScope(this);
        var isFramed = tier < Unframed;
        var slot = isFramed ? number : number + Tiers;
        if (!_rankTried[slot])
            (_rankTried[slot], _rankTex[slot]) = (true, CQ7Base.s_MngTex.Get($@"symbol_us\s_0_{(isFramed ? 2 : 3)}{number}_0.dxt"));
        if (ClanSymbols.EngineTextureOf(_rankTex[slot]) is { } texture)
            IconAt(owner, RankLine, texture, left, top, MarkSize, s_flipped);
    }

    public void PartyMark(int owner, int left, int top) => IconAt(owner, PartyLine, PartyLeaderMark.PartyTex, left, top, MarkSize, s_upright);

    /// <summary>False when there is no symbol to show.</summary>
    public bool ClanMark(int owner, int clanId, int left, int top)
    {
        if (ClanSymbols.Get(clanId) is not { } symbol)
            return false;
        IconAt(owner, SymbolLine, symbol, left, top, MarkSize, s_flipped);
        return true;
    }

    private void SymbolBefore(GuiLabel clanName, int owner, int clanId, int centreX, int top)
    {
        if (ClanSymbols.Get(clanId) is not { } symbol)
            return;
        var side = Math.Max(clanName.Size, LeastSymbol);
        // With the centre at 400, a width of 80 and a side of 16, the left edge is 400 - 40 - 16 -
        // 2 = 342.
        IconAt(owner, SymbolLine, symbol, (int)(centreX - clanName.PreferredWidth / 2) - side - SymbolGap, top, new Vector2(side), s_flipped);
    }

    private void IconAt(int owner, int line, Texture texture, int left, int top, Vector2 size, RectF uv)
    {
        var item = Keyed(owner, line, isIcon: true);
        item.Icon!.Texture = texture;
        item.Icon.Uv = uv;
        // Fades with the owner's name. A name that is set later in the frame still lends its
        // earlier alpha here; without a name the picture is opaque.
        item.Icon.Color = Color.White with { A = _items.TryGetValue(KeyOf(owner, NameLine), out var name) ? name.Text!.Color.A : 1 };
        item.Rt.Size = size;
        Put(item, left, top, left, size);
    }
}
