/*
 * Describes what a world overlay view must offer: labels, marks and a target symbol. ClanMark and
 * Target report back with a bool.
 */
namespace Velquor.Core;

public partial interface IWorldOverlayView
{
    void Label(int owner, int line, int centreX, int top, string text, uint color, int pixelHeight, bool bold, int clanId);

    void RankMark(int owner, int tier, int left, int top);

    void PartyMark(int owner, int left, int top);

    bool ClanMark(int owner, int clanId, int left, int top);

    bool Target(__Vector3 position, float size, float height, CQ7Shape symbol);
}
