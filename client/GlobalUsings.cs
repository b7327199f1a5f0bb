global using Kestrune.Data;
global using Kestrune.Engine;
global using Kestrune.GameEvent;
