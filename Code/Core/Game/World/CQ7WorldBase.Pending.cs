namespace Velquor.Core;

public partial class CQ7WorldBase : CQ7BaseFileAccess;
