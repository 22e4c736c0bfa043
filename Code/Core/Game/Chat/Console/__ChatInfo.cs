namespace Velquor.Core;

/// <summary>One message of the chat or the information window, or one line that it was broken into.</summary>
public sealed class __ChatInfo(string text = "", uint argb = 0)
{
    public const byte NoCategory = 255;

    public string szChat = text;

    public uint color = argb;

    /// <summary>The tab of the information window that it belongs to; without one its colour tells.</summary>
    public byte cat25 = NoCategory;

    /// <summary>The numbered text whose last line it replaced, and whose next one replaces it; 0 for a line that stays.</summary>
    public uint Renewed;

    /// <summary>The rank whose mark stands before it.</summary>
    public int iOfflineRankTier = CPlayerBase.NP_RANK_TIER_NONE;
}
