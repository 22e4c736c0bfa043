namespace Velquor.Protocol;

/// <summary>Why a server does not let a client in; the text is for the player's log.</summary>
public sealed record Refusal(RejectReason Reason, string Text);
