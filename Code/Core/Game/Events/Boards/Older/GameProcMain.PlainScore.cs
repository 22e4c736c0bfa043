namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>The older window of scores, which nothing makes; players see those of <see cref="EventBoards"/>.</summary>
    public sealed class CUIPlain25 : CQ7UIBase;
}
