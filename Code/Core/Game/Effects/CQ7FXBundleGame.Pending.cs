namespace Velquor.Core;

public sealed partial class CQ7FXBundleGame : CQ7FXBundle;
