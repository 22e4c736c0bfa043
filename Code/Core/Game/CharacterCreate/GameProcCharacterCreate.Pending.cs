namespace Velquor.Core;

public sealed partial class CGameProcCharacterCreate : CGameProcedure;
