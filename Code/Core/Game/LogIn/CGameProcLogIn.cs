namespace Velquor.Core;

/// <summary>The log-in that the client runs.</summary>
public sealed class CGameProcLogIn : CGameProcLogIn_1298;
