/** The part of the package that we use. It comes without types. */
declare module 'xcode' {
  interface ProjectFile {
    uuid?: string;
    target?: string;
  }

  interface Project {
    parseSync(): Project;
    writeSync(): string;
    generateUuid(): string;
    getFirstProject(): { firstProject: { developmentRegion: string; knownRegions: string[] } };
    getFirstTarget(): { uuid: string };
    findPBXGroupKey(criteria: { path: string }): string;
    addFile(path: string, groupKey: string, options: { lastKnownFileType: string }): ProjectFile;
    addToPbxBuildFileSection(file: ProjectFile): void;
    addToPbxResourcesBuildPhase(file: ProjectFile): void;
    pbxResourcesBuildPhaseObj(target: string): { files: { comment: string }[] };
    /** Records of configurations, and between them the comments of the file as strings. */
    pbxXCBuildConfigurationSection(): Record<string, { buildSettings?: Record<string, string | number> }>;
  }

  const xcode: { project(file: string): Project };
  export default xcode;
}
