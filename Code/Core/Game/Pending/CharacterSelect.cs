namespace Velquor.Core;

// The characters of an account: signatures only.

public sealed class CGameProcCharacterSelect : CGameProcedure;

public sealed class CGameProcCharacterCreate : CGameProcedure;

public sealed class CUIEndingDisplay : CQ7UIBase;
