namespace Velquor.Core;

/// <summary>How much the chat and the information window keep.</summary>
public static class UIChatDef
{
    public const int MAX_CHAT_LINES = 100;
    public const int MAX_CHAT_MESSAGES = 255;
}
