/*
 * Adds the chat word "+language" to the world's words and writes the player's choice into his
 * account. EN and TR are stored as they are, "game" as null.
 */
namespace Velquor.Practice.Server;

/// <summary>The word that chooses in which language the realm speaks to a player.</summary>
[JoinsWorld]
internal sealed class LanguageWord
{
    private const string OfGame = "GAME";

    private readonly GameWorld _world;

    public LanguageWord(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(new TryingWord("+language",
            $"{Wording.English} | {Wording.Turkish} | game (what the realm says: one language, or that of your game)"
            + $" / {Wording.English} | {Wording.Turkish} | game (diyarın dili: biri, ya da oyununun dili)", Choose));
    }

    private bool Choose(Visitor visitor, string[] parts)
    {
        // Only a single word counts. None or several become "", which matches no choice, so false
        // makes TryingWords answer with the form; "+language tr" gives "TR".
        var wanted = parts is [var word] ? word.ToUpperInvariant() : "";
        if (wanted is not (Wording.English or Wording.Turkish or OfGame))
            return false;
        visitor.Account.Language = wanted == OfGame ? null : wanted;
        // The choice is set before it is saved, so a failed save changes only the reply.
        var isKept = _world.Players.Accounts.SaveNow(visitor.Account);
        Chat.Tell(visitor, isKept ? "The realm speaks English to you. / Diyar seninle Türkçe konuşur." : "That could not be kept for next time. / Bu bir dahaki sefere saklanamadı.");
        return true;
    }
}
