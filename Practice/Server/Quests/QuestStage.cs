namespace Velquor.Practice.Server;

/// <summary>How far a character is with a quest; the numbers are those on the wire.</summary>
internal enum QuestStage : byte
{
    NotTaken,
    InProgress,

    /// <summary>Handed in.</summary>
    Finished,

    /// <summary>Ready to be handed in.</summary>
    Complete,
}
