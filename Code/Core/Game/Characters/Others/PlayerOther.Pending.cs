namespace Velquor.Core;

public sealed partial class CPlayerOther : CPlayerBase;
