namespace Velquor.Tests.Practice;

/// <summary>What whispers add to the <see cref="PeopleShuffle"/>.</summary>
internal static class WhisperPeople
{
    [PeopleAction(4)]
    public static void Whisper(Person person) => person.Main.ParseChattingCommand($"/{GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_WHISPER]} {person.Other}");
}
